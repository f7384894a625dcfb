namespace Tindervale.Gameplay.Battle;

/// <summary>Where tools that live longer than a run find its battle; null between runs.</summary>
public sealed class BattleControllerAccessor
{
    public BattleController? Current { get; set; }

    public void SetCurrent(BattleController? battleController) => Current = battleController;
}
