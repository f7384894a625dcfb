using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;

namespace Tindervale.Gameplay.Tutorials;

/// <summary>A step of a menu tutorial: the controls that stay bright, what points at them, and what ends the step.</summary>
public sealed class MetaTutorialStepData
{
    public string? stepId = "";
    public MetaTutorialStepCompletionMode completionMode;
    public float autoAdvanceDelaySeconds = 1f;
    public MetaTutorialStepStartDelayEvent startDelayEvent;

    /// <summary>The step that opens this one's window. The tutorial returns to it when that window is closed too early.</summary>
    public string? fallbackStepId = "";

    public MetaTutorialStepAnimationData animation = new();
    public List<MetaTutorialHoleData?>? holes = [];
    public MetaTutorialDecorData decor = new();

    public string StepId => stepId ?? "";

    public MetaTutorialStepCompletionMode CompletionMode => completionMode;

    /// <summary>Real seconds before an auto-advancing step ends.</summary>
    public float AutoAdvanceDelaySeconds => MathF.Max(0f, autoAdvanceDelaySeconds);

    public MetaTutorialStepStartDelayEvent StartDelayEvent => startDelayEvent;

    public MetaTutorialStepAnimationData Animation => animation;

    public IReadOnlyList<MetaTutorialHoleData?> Holes => holes ?? [];

    public MetaTutorialDecorData Decor => decor;
}

/// <summary>A hole in the shade of a tutorial. It follows a control, which is found by the name of its anchor.</summary>
public sealed class MetaTutorialHoleData
{
    private const float SmallestScale = 0.01f;

    public string? anchorId = "";
    public TutorialAnchorRolePoint rolePoint = TutorialAnchorRolePoint.HolePoint;

    /// <summary>Drawn in the colour of the shade over the hole, to round its corners.</summary>
    public Sprite? holeSprite;

    public float pixelsPerUnitMultiplier = 1f;
    public Vector2 holeSpriteRectScale = Vector2.One;

    /// <summary>The hole's size. Zero means the size of the control.</summary>
    public Vector2 size;

    public Vector2 offset;

    /// <summary>Whether presses in the hole reach the control.</summary>
    public bool interactive = true;

    /// <summary>Names another control that takes the presses.</summary>
    public string? raycastAnchorId = "";

    public TutorialAnchorRolePoint raycastRolePoint = TutorialAnchorRolePoint.HolePoint;
    public Vector2 raycastSize;
    public Vector2 raycastOffset;

    public string AnchorId => anchorId?.Trim() ?? "";

    public TutorialAnchorRolePoint RolePoint => rolePoint;

    public Sprite? HoleSprite => holeSprite;

    public float PixelsPerUnitMultiplier => MathF.Max(SmallestScale, pixelsPerUnitMultiplier);

    public Vector2 HoleSpriteRectScale => Vector2.Max(new Vector2(SmallestScale), holeSpriteRectScale);

    public Vector2 Size => size;

    public Vector2 Offset => offset;

    public bool Interactive => interactive;

    public string RaycastAnchorId => raycastAnchorId?.Trim() ?? "";

    public TutorialAnchorRolePoint RaycastRolePoint => raycastRolePoint;

    public Vector2 RaycastSize => raycastSize;

    public Vector2 RaycastOffset => raycastOffset;

    public bool HasCustomRaycastAnchor => RaycastAnchorId.Length > 0;

    public bool HasCustomRaycastRect => HasCustomRaycastAnchor || raycastSize != Vector2.Zero || raycastOffset != Vector2.Zero;
}

/// <summary>
/// What points at the controls and explains them. Each piece stands on an anchor, or at an offset in units of the screen
/// from its middle.
/// </summary>
public sealed class MetaTutorialDecorData
{
    public bool showFinger;
    public string? fingerAnchorId = "";
    public TutorialAnchorRolePoint fingerRolePoint = TutorialAnchorRolePoint.FingerPoint;
    public Vector2 fingerOffset;
    public bool fingerOffsetFromScreenCenter;
    public bool mirrorFingerRelativeToYAxis;

    public bool showArrow;
    public string? arrowAnchorId = "";
    public TutorialAnchorRolePoint arrowRolePoint = TutorialAnchorRolePoint.ArrowPoint;
    public MetaTutorialArrowDirection arrowDirection;
    public Vector2 arrowOffset;
    public Vector2 arrowScale = Vector2.One;
    public bool arrowOffsetFromScreenCenter;

    public bool showTextBubble;
    public bool animateTextBubbleOpen = true;
    public bool animateTextBubbleClose = true;
    public string? textAnchorId = "";
    public TutorialAnchorRolePoint textRolePoint = TutorialAnchorRolePoint.TextPoint;
    public Vector2 textOffset;
    public bool textOffsetFromScreenCenter;
    public string? textLocalizationKey = "";
    public string? textLocalizationGroup = "";

    public bool showNoThanksButton;

    public bool ShowFinger => showFinger;

    public string FingerAnchorId => fingerAnchorId?.Trim() ?? "";

    public TutorialAnchorRolePoint FingerRolePoint => fingerRolePoint;

    public Vector2 FingerOffset => fingerOffset;

    public bool FingerOffsetFromScreenCenter => fingerOffsetFromScreenCenter;

    public bool MirrorFingerRelativeToYAxis => mirrorFingerRelativeToYAxis;

    public bool ShowArrow => showArrow;

    public string ArrowAnchorId => arrowAnchorId?.Trim() ?? "";

    public TutorialAnchorRolePoint ArrowRolePoint => arrowRolePoint;

    public MetaTutorialArrowDirection ArrowDirection => arrowDirection;

    public Vector2 ArrowOffset => arrowOffset;

    public Vector3 ArrowScale => ToScale(arrowScale);

    public bool ArrowOffsetFromScreenCenter => arrowOffsetFromScreenCenter;

    public bool ShowTextBubble => showTextBubble;

    public bool AnimateTextBubbleOpen => animateTextBubbleOpen;

    public bool AnimateTextBubbleClose => animateTextBubbleClose;

    public string TextAnchorId => textAnchorId?.Trim() ?? "";

    public TutorialAnchorRolePoint TextRolePoint => textRolePoint;

    public Vector2 TextOffset => textOffset;

    public bool TextOffsetFromScreenCenter => textOffsetFromScreenCenter;

    public string TextLocalizationKey => textLocalizationKey ?? "";

    public string TextLocalizationGroup => textLocalizationGroup ?? "";

    public bool ShowNoThanksButton => showNoThanksButton;

    /// <summary>Converts to a 3D scale, replacing components of 0 or less by 1.</summary>
    public static Vector3 ToScale(Vector2 scale) => new(scale.X > 0f ? scale.X : 1f, scale.Y > 0f ? scale.Y : 1f, 1f);
}

/// <summary>How a step comes and goes.</summary>
public sealed class MetaTutorialStepAnimationData
{
    public const float DefaultOverlayDimAlpha = 180f / 255f;

    public float overlayFadeInDelay;
    public float overlayFadeInDuration = 0.2f;
    public float overlayFadeOutDuration = 0.2f;
    public float overlayDimAlpha = DefaultOverlayDimAlpha;
    public MetaTutorialTextBubbleAnimationMode textBubbleAnimation;
    public MetaTutorialArrowAnimationMode arrowAnimation;

    public float OverlayFadeInDelay => MathF.Max(0f, overlayFadeInDelay);

    public float OverlayFadeInDuration => MathF.Max(0f, overlayFadeInDuration);

    public float OverlayFadeOutDuration => MathF.Max(0f, overlayFadeOutDuration);

    public float OverlayDimAlpha => Numbers.Clamp01(overlayDimAlpha);

    public MetaTutorialTextBubbleAnimationMode TextBubbleAnimation => textBubbleAnimation;

    public MetaTutorialArrowAnimationMode ArrowAnimation => arrowAnimation;
}
