using System.Numerics;
using Tindervale.Gameplay.Perks;

namespace Tindervale.Client.Run.Perks;

/// <summary>What is to be seen of a card once the window has gone. It is made while the card still lies there.</summary>
/// <param name="FlightStartWorldPoint">Where the card lies; null if nobody knows.</param>
/// <param name="RandomFighterTargetInstanceIds">The weapons that the card raises a tier.</param>
public sealed record SingleApplyPlan(
    PerkChoiceEntryData? ChosenEntry, Vector3? FlightStartWorldPoint, IReadOnlyList<string> RandomFighterTargetInstanceIds);

/// <summary>The same for all cards of a choice.</summary>
public sealed record ClaimAllApplyPlan(IReadOnlyList<SingleApplyPlan> Cards);
