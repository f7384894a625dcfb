/*
 * Looks through the shop's items for one that can be claimed free right now, and while enabled
 * marks its answer stale whenever the shop's state changes.
 */
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Meta.MetaShop;

namespace Tindervale.Client.Menu.Shell;

/// <summary>Marks the shop's tab while something in it is free.</summary>
public sealed class MetaShopFreeClaimFooterMarker : FooterMarker
{
    [Inject]
    private readonly MetaShopService _metaShopService = null!;

    protected override string DefaultTabId => FooterController.ShopTabId;

    protected override bool HasSomethingWaiting()
    {
        foreach (var section in _metaShopService.Sections)
        {
            foreach (var item in section.Items)
            {
                // A free item that is not interactable does not count; the first match ends the
                // search.
                if (_metaShopService.BuildItemPresentation(item.Id) is { ClaimMode: MetaShopClaimMode.Free, IsInteractable: true }) return true;
            }
        }

        return false;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        _metaShopService.StateChanged += MarkStale;
    }

    protected override void OnDisable() => _metaShopService.StateChanged -= MarkStale;
}
