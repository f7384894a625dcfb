/*
 * Shows one weapon's ability as a button with icon, charge badge and cooldown cover. SetState
 * takes a full snapshot each time and keeps the weapon's id, which HandleClicked hands to the
 * callback given to Bind. The cover is drawn through material copies that the view makes on first
 * use and destroys with itself.
 */
using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Combat.Abilities;

namespace Tindervale.Client.Hud;

/// <summary>Casts the ability of one kind of weapon. A cover sinks while the ability cools down.</summary>
public sealed class WeaponAbilityButtonView : SceneComponentBase
{
    private static readonly int s_bounceTrigger = Animator.Id("Bounce");
    private static readonly int s_fill = Material.Id("_Fill01");
    private static readonly int s_fillOrigin = Material.Id("_FillOriginY");

    public Button button = null!;
    public TextLabel chargesText = null!;

    /// <summary>The badge around the number of ready weapons.</summary>
    public SceneObject chargesContainer = null!;

    public Image abilityIconImage = null!;
    public Image buttonBackgroundImage = null!;

    private string _weaponId = "";
    private Action<string>? _onClicked;
    private Animator? _animator;
    private Material? _abilityIconMaterialInstance;
    private Material? _buttonBackgroundMaterialInstance;

    /// <summary>
    /// Replaces the callback rather than adding one, so it can be called on every refresh without a
    /// press being reported twice.
    /// </summary>
    public void Bind(Action<string>? onClicked) => _onClicked = onClicked;

    public void SetState(in WeaponAbilityButtonUiState state, Sprite? abilityIconSprite)
    {
        _weaponId = state.WeaponId;
        chargesText.Text = state.ReadyCharges.ToString();
        chargesContainer.SetActive(state.ReadyCharges > 0);
        button.Interactable = state.IsButtonEnabled;
        ShowIcon(abilityIconSprite);
        // Values outside 0 to 1 are clamped, so the cover never gets a share beyond its range.
        ApplyCooldownFill(Numbers.Clamp01(state.CooldownFillNormalized));
        Object.SetActive(state.HasAbility);
    }

    public void PlayBounce() => _animator?.SetTrigger(s_bounceTrigger);

    protected override void OnWake()
    {
        base.OnWake();
        _animator = Object.Get<Animator>();
        button.Clicked += HandleClicked;
    }

    protected override void OnDestroy()
    {
        Lifetime.Destroy(_abilityIconMaterialInstance);
        Lifetime.Destroy(_buttonBackgroundMaterialInstance);
    }

    private void ShowIcon(Sprite? sprite)
    {
        var icon = abilityIconImage;
        icon.Enabled = sprite.IsAlive();
        // An unchanged sprite ends here, so the native size is set only when the icon changes and
        // not on each refresh.
        if (icon.Sprite == sprite) return;
        icon.Sprite = sprite;
        icon.SetNativeSize();
    }

    private void ApplyCooldownFill(float fill)
    {
        // The cover is what remains of the cooldown: a fill of 0.25 gives a share of 0.75, and a
        // fill of 1 gives 0.
        ApplyCover(abilityIconImage, ref _abilityIconMaterialInstance, 1f - fill);
        ApplyCover(buttonBackgroundImage, ref _buttonBackgroundMaterialInstance, 1f - fill);
    }

    /// <summary>Draws the cooldown cover through a copy of the image's material; nothing if the material has no fill.</summary>
    private void ApplyCover(Image? image, ref Material? copy, float share)
    {
        if (copy is null)
        {
            if (!image.IsAlive() || image.Material is not { } material || !material.Has(s_fill)) return;
            // The copy keeps this button's fill apart from other images that use the same
            // material. It is made once; later calls only write to it.
            image.Material = copy = new Material(material);
        }

        copy.SetFloat(s_fill, share);
        // Written on each call, because the button's position can change while the row is laid out
        // or scaled.
        copy.SetFloat(s_fillOrigin, Transform.Position.Y);
    }

    private void HandleClicked() => _onClicked?.Invoke(_weaponId);
}
