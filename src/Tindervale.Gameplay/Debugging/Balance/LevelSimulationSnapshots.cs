/*
 * Plain values that describe the state of a run at one wave: its position in the level, currency
 * and experience, the backpack, the placed weapons and the perks. LevelSimulationPresetSO keeps
 * one wave snapshot per wave key and, besides, a list of perk choices for the run as a whole.
 */
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Progression.Perks;

namespace Tindervale.Gameplay.Debugging.Balance;

/// <summary>The run as it stood before a wave.</summary>
public sealed class LevelSimulationWaveSnapshot
{
    public string waveKey = "";
    public int levelIndex;
    public string levelId = "";
    public string fieldLayoutId = "";
    public int currentRound;
    public int currentWave;
    public float baseHpBeforeWave;
    public int runCurrency;
    public int currentXp;
    public int currentRequiredXp;
    public int xpLevel;
    /// <summary>
    /// Held by reference: if the live state object were assigned here, later changes to it would
    /// show up in the snapshot.
    /// </summary>
    public BackpackStateData backpackState = new();
    public List<LevelSimulationWeaponSnapshot> placedWeapons = [];
    public List<LevelSimulationPerkChoiceSnapshot> perkChoiceOrderAtWave = [];
    public List<LevelSimulationOwnedPerkSnapshot> ownedPerks = [];
}

public sealed class LevelSimulationWeaponSnapshot
{
    public string instanceId = "";
    public string weaponId = "";
    public int mergeLevel;
    public GridCoord origin;
    public List<GridCoord> shapeCells = [];
    public List<GridCoord> occupiedCells = [];
}

public sealed class LevelSimulationPerkChoiceSnapshot
{
    public int order;
    public string choiceId = "";
    public string entryId = "";
    public string perkTypeId = "";
    public string persistentKey = "";
    public string weaponId = "";
    public PerkCategory category;
    public string rarityId = "";
    public float incrementValue;
    public float previousValue;
    public float newValue;
    public float capValue;
    public bool wasNewSlot;
    public bool becameCapped;
    public PerkChoiceResolutionKind resolutionKind;
    public PerkChoiceResolutionStatus status;
    public string reason = "";
}

/// <summary>
/// Has a count and a current value where the choice snapshot has a previous and a new value, so the
/// steps that led here can be read only from the choice lists.
/// </summary>
public sealed class LevelSimulationOwnedPerkSnapshot
{
    public string persistentKey = "";
    public string perkTypeId = "";
    public PerkCategory category;
    public int acquisitionOrder;
    public int selectionCount;
    public float currentValue;
    public float capValue;
    public bool isCapped;
    public string weaponId = "";
}
