/*
 * Holds at most one preview view and moves it to the cell that the caller names. Show builds a new
 * view only if the weapon has changed or the old view is gone; otherwise it just sets the
 * position. Hide destroys the view and forgets the weapon. If no view can be built, no weapon is
 * remembered either, so the next Show tries again.
 */
using Tindervale.Client.Core;
using Tindervale.Client.Presentation.Field;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Client.Presentation.Effects;

/// <summary>Previews a weapon's area effect on the enemy field while the player drags the weapon.</summary>
public sealed class EnemyFieldEffectDragPreviewPresenter
{
    private readonly Transform _parent;
    private readonly WeaponVisualLookup _weaponVisuals;
    private readonly GridToWorldMapper _gridToWorldMapper;

    private EnemyFieldEffectView? _previewView;
    private string? _currentWeaponId;

    public EnemyFieldEffectDragPreviewPresenter(
        GameplaySceneRootsSettings roots, GameplayVisualCatalogSettings visuals, float fieldCellSize)
    {
        ArgumentNullException.ThrowIfNull(roots);
        if (!roots.enemyFieldRoot.IsAlive() || !roots.enemyFieldEffectPreviewRoot.IsAlive()
            || visuals?.weaponVisualCatalog is not { IsDestroyed: false } catalog || !(fieldCellSize > 0f))
        {
            throw new InvalidOperationException(
                "EnemyFieldEffectDragPreviewPresenter requires enemyFieldEffectPreviewRoot, weaponVisualCatalog, "
                + "and positive field cell size.");
        }

        _parent = roots.enemyFieldEffectPreviewRoot;
        _weaponVisuals = new WeaponVisualLookup(catalog);
        // Reads the field's position once, so moving the field root later does not move the
        // previews. The views hang under another root, which is why they are placed by world
        // position.
        _gridToWorldMapper = new GridToWorldMapper(roots.enemyFieldRoot.Position, fieldCellSize);
    }

    public void Show(string? weaponId, GridCoord origin, EnemyFieldEffectShapeType shapeType)
    {
        if (string.IsNullOrEmpty(weaponId))
        {
            Hide();
            return;
        }

        // Recreate may leave no view, for instance when the weapon has no preview prefab, hence
        // the second check before placing it.
        if (!_previewView.IsAlive() || weaponId != _currentWeaponId) Recreate(weaponId);
        if (_previewView.IsAlive()) _previewView.SetWorldPosition(FieldEffectPlaces.Find(_gridToWorldMapper, origin, shapeType));
    }

    public void Hide()
    {
        if (_previewView.IsAlive()) RuntimeObjectDestroyer.Destroy(_previewView.Object);
        _previewView = null;
        _currentWeaponId = null;
    }

    private void Recreate(string weaponId)
    {
        // Comes before the lookup, so that a weapon without a preview does not leave the former
        // weapon's view on the field.
        Hide();
        if (!_weaponVisuals.TryGet(weaponId, out var config) || !config.EnemyFieldEffectPreviewPrefab.IsAlive()) return;
        var instance = Templates.Create(config.EnemyFieldEffectPreviewPrefab, _parent);
        if (instance.Get<EnemyFieldEffectView>() is not { } view)
        {
            Log.Error(
                "EnemyFieldEffectDragPreviewPresenter requires EnemyFieldEffectView on enemyFieldEffectPreviewPrefab. "
                + $"weaponId={weaponId}.", config);
            // No field refers to the instance yet, so Hide could not remove it later.
            Lifetime.Destroy(instance);
            return;
        }

        // Initialize resets the local transform, so it has to run before Show sets the position.
        view.Initialize(_parent);
        _previewView = view;
        _currentWeaponId = weaponId;
    }
}
