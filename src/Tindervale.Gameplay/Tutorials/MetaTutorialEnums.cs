namespace Tindervale.Gameplay.Tutorials;

/// <summary>What ends a step of a menu tutorial.</summary>
public enum MetaTutorialStepCompletionMode
{
    TapAnywhere = 0,
    TapInsideAnyInteractiveHole = 1,
    WaitForExternalSignal = 2,
    AutoAdvance = 3,
    TapInsideIndexHole_0 = 4,
    TapInsideIndexHole_1 = 5,
    TapInsideIndexHole_2 = 6,
}

/// <summary>What a step waits for before it shows.</summary>
public enum MetaTutorialStepStartDelayEvent
{
    None = 0,
    WeaponInfoViewClosed = 1,
}

/// <summary>The points of an anchor that a hole, finger, arrow or bubble can attach to.</summary>
public enum TutorialAnchorRolePoint
{
    Root = 0,
    HolePoint = 1,
    FingerPoint = 2,
    ArrowPoint = 3,
    TextPoint = 4,
}

public enum MetaTutorialArrowDirection
{
    Top = 0,
    Bottom = 1,
    Left = 2,
    Right = 3,
}

public enum MetaTutorialTextBubbleAnimationMode
{
    Unfold = 0,
    Static = 1,
}

public enum MetaTutorialArrowAnimationMode
{
    Poke = 0,
    Static = 1,
}

public static class MetaTutorialStepCompletionModes
{
    extension(MetaTutorialStepCompletionMode mode)
    {
        /// <summary>Whether the step lets presses through to the controls in a hole, which then also end it.</summary>
        public bool OpensHole(int index) => mode switch
        {
            MetaTutorialStepCompletionMode.AutoAdvance => false,
            MetaTutorialStepCompletionMode.TapInsideIndexHole_0 => index == 0,
            MetaTutorialStepCompletionMode.TapInsideIndexHole_1 => index == 1,
            MetaTutorialStepCompletionMode.TapInsideIndexHole_2 => index == 2,
            _ => true,
        };
    }
}
