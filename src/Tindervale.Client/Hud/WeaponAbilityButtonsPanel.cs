/*
 * Keeps one ability button per weapon id and matches the row to the states handed to SetButtons.
 * Each refresh creates missing buttons, updates the present ones, destroys those without a state,
 * and then sets the row's visibility and scale. Configure supplies the catalog from which icons
 * and backgrounds come, and SetPrepPhase hides the row outside the battle. _buttonsByWeaponId and
 * _cooldownReadyStateByWeaponId share their keys, so a weapon has to leave both together.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Autofac;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Combat.Abilities;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.Hud;

/// <summary>A row of buttons during the battle, one for each kind of weapon that has an ability.</summary>
public sealed class WeaponAbilityButtonsPanel : Component
{
    public RectTransform root = null!;
    public Template<WeaponAbilityButtonView> buttonTemplate = null!;
    public float fullScale = 1.15f;

    /// <summary>How many buttons fit side by side; with more the row shrinks.</summary>
    public int fullSizeCount = 5;

    [Inject] private readonly ILifetimeScope _objectResolver = null!;
    [Inject] private readonly IAudioService _audioService = null!;

    private readonly Dictionary<string, WeaponAbilityButtonView> _buttonsByWeaponId = new(StringComparer.Ordinal);

    /// <summary>Whether each weapon's ability was fully ready at the last refresh.</summary>
    private readonly Dictionary<string, bool> _cooldownReadyStateByWeaponId = new(StringComparer.Ordinal);

    /// <summary>
    /// Scratch list of SetButtons, empty between calls and reused to spare an allocation on each
    /// refresh.
    /// </summary>
    private readonly List<string> _missingButtonIds = [];
    private WeaponVisualCatalog? _weaponVisualCatalog;
    /// <summary>
    /// Starts true, so the row stays hidden until SetPrepPhase(false), even if buttons exist
    /// already.
    /// </summary>
    private bool _isPrepPhase = true;

    public void Configure(WeaponVisualCatalog? weaponVisualCatalog)
    {
        _weaponVisualCatalog = weaponVisualCatalog;

        // Weapons with which a run begins have their buttons before this is called.
        foreach (var (weaponId, button) in _buttonsByWeaponId) ShowDamageType(button, weaponId);
    }

    public void SetPrepPhase(bool isPrepPhase)
    {
        _isPrepPhase = isPrepPhase;
        SyncRootVisibility(_buttonsByWeaponId.Count > 0);
    }

    /// <summary>Creates, updates and removes the buttons. Called each frame of a battle.</summary>
    public void SetButtons(IReadOnlyList<WeaponAbilityButtonUiState>? states, Action<string>? onClicked)
    {
        if (!root.IsAlive()) return;
        // All known ids start as missing, and GetOrCreateButton strikes off those still in use.
        // With buttons A and B and states for B and C, B is struck off, C is created, and A
        // remains to be destroyed below.
        _missingButtonIds.AddRange(_buttonsByWeaponId.Keys);
        var hasButtons = false;
        // With null states the comparison is false, so the loop is skipped and all buttons are
        // removed.
        for (var i = 0; i < states?.Count; i++)
        {
            var state = states[i];
            if (!state.HasAbility || string.IsNullOrWhiteSpace(state.WeaponId)) continue;
            var button = GetOrCreateButton(state.WeaponId);
            button.Bind(onClicked);
            button.SetState(state, FindVisuals(state.WeaponId)?.AbilityIconSprite);
            CheckSoundVfx(state);
            hasButtons = true;
        }

        // Walks the list and not the dictionary, since entries are removed from the dictionary on
        // the way.
        foreach (var weaponId in _missingButtonIds)
        {
            _cooldownReadyStateByWeaponId.Remove(weaponId);
            if (_buttonsByWeaponId.Remove(weaponId, out var button) && button.IsAlive()) Lifetime.Destroy(button.Object);
        }

        _missingButtonIds.Clear();
        SyncRootVisibility(hasButtons);
        ShrinkToFit();
    }

    public void PlayBounce(string? weaponId)
    {
        if (TryGetButton(weaponId, out var button)) button.PlayBounce();
    }

    public bool TryGetButtonRectTransform(string? weaponId, [NotNullWhen(true)] out RectTransform? area)
    {
        // A transform of another type gives null and so counts as not found.
        area = TryGetButton(weaponId, out var button) ? button.Transform as RectTransform : null;
        return area is not null;
    }

    public void Clear()
    {
        foreach (var button in _buttonsByWeaponId.Values)
        {
            if (button.IsAlive()) Lifetime.Destroy(button.Object);
        }

        _buttonsByWeaponId.Clear();
        // Forgetting the ready states keeps the first refresh afterwards silent, as CheckSoundVfx
        // needs an earlier state to compare with.
        _cooldownReadyStateByWeaponId.Clear();
        SyncRootVisibility(false);
    }

    /// <param name="ownerName">The owner's name, for the error message.</param>
    public void ValidateDependencies(string ownerName)
    {
        if (!root.IsAlive()) throw new UnassignedFieldException($"{ownerName}: required field 'weaponAbilityButtonsPanel.root' is not assigned.");
        if (!buttonTemplate.IsAlive())
            throw new UnassignedFieldException($"{ownerName}: required field 'weaponAbilityButtonsPanel.buttonTemplate' is not assigned.");
    }

    private bool TryGetButton(string? weaponId, [NotNullWhen(true)] out WeaponAbilityButtonView? button)
    {
        button = null;
        // An entry whose button has been destroyed counts as absent; GetOrCreateButton then
        // overwrites it with a new one.
        return !string.IsNullOrWhiteSpace(weaponId) && _buttonsByWeaponId.TryGetValue(weaponId, out button) && button.IsAlive();
    }

    private WeaponAbilityButtonView GetOrCreateButton(string weaponId)
    {
        _missingButtonIds.Remove(weaponId);
        if (TryGetButton(weaponId, out var button)) return button;
        button = Templates.Create(buttonTemplate, root, _objectResolver);
        button.Name = "WeaponAbilityButton_" + weaponId;
        ShowDamageType(button, weaponId);
        return _buttonsByWeaponId[weaponId] = button;
    }

    /// <summary>
    /// Runs only on creation and from Configure, while the icon is looked up on each refresh.
    /// Without visuals, or without a sprite for the damage type, the background stays as it is.
    /// </summary>
    private void ShowDamageType(WeaponAbilityButtonView button, string weaponId)
    {
        if (button.buttonBackgroundImage is { } pad && FindVisuals(weaponId) is { } visuals)
            pad.Sprite = SpriteStore.Find($"ui/button-ability-{visuals.DamageType}") ?? pad.Sprite;
    }

    private WeaponVisualConfig? FindVisuals(string weaponId) =>
        _weaponVisualCatalog is not null && _weaponVisualCatalog.TryGetByWeaponId(weaponId, out var visuals) ? visuals : null;

    /// <summary>Plays a sound when all weapons of a kind have become ready again.</summary>
    private void CheckSoundVfx(in WeaponAbilityButtonUiState state)
    {
        var isReady = state is { ReadyCharges: > 0, GlobalCooldownRemaining: <= 0f, NextReadyCooldownRemaining: <= 0f };
        // Only a change from not ready to ready sounds. A weapon seen for the first time has no
        // earlier state and stays silent. The state is stored below even if the button is
        // disabled, so enabling it later brings no late sound.
        if (isReady && state.IsButtonEnabled && _cooldownReadyStateByWeaponId.TryGetValue(state.WeaponId, out var wasReady) && !wasReady)
            _audioService.PlaySfx(ESound.UX_ReadySkillBtn);
        _cooldownReadyStateByWeaponId[state.WeaponId] = isReady;
    }

    private void ShrinkToFit()
    {
        // Up to fullSizeCount buttons the scale is fullScale. With the defaults, five buttons give
        // 1.15 * 5 / 5 = 1.15 and ten give 1.15 * 5 / 10 = 0.575.
        var scale = new Vector2(fullScale * fullSizeCount / Math.Max(_buttonsByWeaponId.Count, fullSizeCount));
        if (root.LocalScale != scale) root.LocalScale = scale;
    }

    private void SyncRootVisibility(bool hasVisibleButtons) => root.Object.SetActive(hasVisibleButtons && !_isPrepPhase);
}
