using System.Numerics;
using Tindervale.Gameplay.Progression.Perks;

namespace Tindervale.Client.Run.Perks;

/// <summary>The effects to play for a card once the window has closed. Built while the card is still on screen.</summary>
/// <param name="FlightStartWorldPoint">The card's world position; null if it could not be resolved.</param>
/// <param name="RandomFighterTargetInstanceIds">The weapons that the card raises a tier.</param>
public sealed record SingleApplyPlan(
    PerkChoiceEntryData? ChosenEntry, Vector3? FlightStartWorldPoint, IReadOnlyList<string> RandomFighterTargetInstanceIds);

/// <summary>The effects to play for all cards of a choice once the window has closed.</summary>
public sealed record ClaimAllApplyPlan(IReadOnlyList<SingleApplyPlan> Cards);
