using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Save.Player;

/// <summary>Keeps the bonus to the base's hit points and asks for a save after each change.</summary>
public sealed class BaseHpMetaProgressPreferenceStorage(ProjectSaveState projectSaveState, Action? saveAction)
{
    private readonly ProjectSaveState _projectSaveState = projectSaveState ?? throw new ArgumentNullException(nameof(projectSaveState));

    public int LoadOrDefault() => _projectSaveState.BonusStartingBaseHp;

    public void Save(int bonusStartingBaseHp)
    {
        _projectSaveState.BonusStartingBaseHp = bonusStartingBaseHp;
        saveAction?.Invoke();
    }

    public void Clear() => Save(0);
}

/// <summary>The hit points with which the base begins a run.</summary>
public sealed class BaseHpMetaProgressService(BaseHpMetaProgressPreferenceStorage storage)
{
    private const float BaseHp = 100f;

    private readonly BaseHpMetaProgressPreferenceStorage _storage = storage ?? throw new ArgumentNullException(nameof(storage));

    public static float ResolveStartingBaseHp(int bonusStartingBaseHp) => BaseHp + Math.Max(0, bonusStartingBaseHp);

    public int LoadBonusStartingBaseHp() => _storage.LoadOrDefault();

    public float LoadStartingBaseHp() => ResolveStartingBaseHp(LoadBonusStartingBaseHp());

    /// <summary>Saves the bonus and returns the new starting hit points.</summary>
    public float SaveBonusStartingBaseHp(int bonusStartingBaseHp)
    {
        _storage.Save(bonusStartingBaseHp);
        return LoadStartingBaseHp();
    }

    public float AddBonusStartingBaseHp(int amount) =>
        amount < 1 ? LoadStartingBaseHp() : SaveBonusStartingBaseHp(Numbers.AddSaturated(LoadBonusStartingBaseHp(), amount));

    public void Clear() => _storage.Clear();
}
