using Tindervale.Client.UI.Windows;
using Tindervale.Gameplay.Meta.MetaShop;

namespace Tindervale.Client.Menu.MetaShop;

/// <param name="scrollToCurrencyId">The currency whose product the shop shows first; empty for the shop's beginning.</param>
public sealed class MetaShopWindowArgs(string? scrollToCurrencyId) : IWindowArgs
{
    public string ScrollToCurrencyId { get; } = scrollToCurrencyId ?? "";
}

/// <summary>All that the shop shows at a time. What is null is hidden.</summary>
public sealed record MetaShopScreenRenderData(
    MetaShopGeneralPassPresentationData? GeneralPass,
    MetaShopWeaponSectionPresentationData? WeaponSection,
    IReadOnlyList<MetaShopSectionRenderData> Sections,
    MetaShopOfferCarouselData? OfferCarousel);

public sealed record MetaShopSectionRenderData(string SectionId, IReadOnlyList<MetaShopItemPresentationData> Items);

/// <summary>Which offers lie in the carousel.</summary>
/// <param name="ShowStarterPack">The general pass.</param>
/// <param name="ShowMutant">The plus track of the battle pass.</param>
/// <param name="ShowFirefighter">The elite track of the battle pass.</param>
public sealed record MetaShopOfferCarouselData(bool ShowStarterPack, bool ShowMutant, bool ShowFirefighter)
{
    public bool IsEmpty => !ShowStarterPack && !ShowMutant && !ShowFirefighter;
}
