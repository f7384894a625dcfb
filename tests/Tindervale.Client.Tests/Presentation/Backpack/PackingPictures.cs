/*
 * Plays two scenes of packing and saves PNG files at chosen moments for people to look at. The
 * assertions beside them are coarse: which drawings and texts are on the screen, and for some how
 * many. The steps build on one another, as the pointer stays down from a Hold until the next
 * Release, so a step taken out or moved changes the pictures after it.
 */
using Tindervale.Gameplay.Core;
using Xunit;
using static Tindervale.Client.Tests.Presentation.Backpack.PackingStage;

namespace Tindervale.Client.Tests.Presentation.Backpack;

/// <summary>Scenes to look at: the pictures lie beside the tests.</summary>
public sealed class PackingPictures
{
    [Fact]
    public void A_packed_backpack_with_its_strip()
    {
        using var stage = new PackingStage(Offer("TheBoy", 10), Offer("Iceman", 15), Offer("Sniper", 60));
        stage.Place("Marine", 3, 1, 3);
        stage.Place("Iceman", 1, 3, 2);
        stage.Place("TheBoy", 1, 1, 1);
        stage.Place("TheBoy", 2, 2, 1);
        stage.Place("TheBoy", 1, 4, 1);
        stage.Place("Sniper", 1, 0, 0);
        stage.Place("GreenSnake", 1, 1, 0);
        // Blocked and unavailable cells are set before Begin, so that the board is drawn with them
        // from its first frame.
        stage.Backpack.SetBlockedCells([new(6, 4), new(6, 3), new(6, 2), new(0, 4)], 5);
        stage.Backpack.SetUnavailableCells([new GridCoord(5, 4)]);
        stage.Begin();
        stage.Host.Step(10);
        stage.Host.SavePng("pack-rest.png");
        OnScreen.AssertDrawings("fighters/Marine-3", "fighters/Iceman-1", "fighters/TheBoy-2", "fighters/Sniper-1", "fighters/GreenSnake-1");
        Assert.Equal((4, 1), (OnScreen.Count("themes/meadow/label-1"), OnScreen.Count("themes/meadow/label-2")));
        OnScreen.AssertTexts("10", "15", "60");

        // The pointer is a little off the middle of (3, 1), a free cell between two weapons, and
        // the weapon should still snap to it.
        stage.Hold(stage.CardAt(0), stage.Cell(3.2f, 0.9f));
        stage.Host.SavePng("pack-fits.png");
        OnScreen.AssertDrawings("effects/cell", "effects/frame");
        // Cell (3, 3) is the upper half of the Iceman standing on (3, 2), so the weapon in hand
        // does not fit there.
        stage.Host.MoveTo(stage.Cell(3.1f, 3.1f));
        stage.Host.SavePng("pack-wrong.png");
        // Here stands a TheBoy of tier 1, the same as the one in hand, so letting go merges them.
        stage.Host.MoveTo(stage.Cell(1.1f, 1.2f));
        stage.Host.SavePng("pack-merge.png");
        stage.Host.Release();
        stage.Host.Step(6);
        stage.Host.SavePng("pack-merged.png");
        OnScreen.AssertDrawings("effects/flash");
        // The offer was the only text reading 10, so its absence shows that the card has gone with
        // the purchase.
        Assert.DoesNotContain("10", OnScreen.Texts());
        stage.Host.Step(30);

        stage.Hold(stage.Cell(1, 3), stage.Cell(4.2f, 2.9f));
        stage.Host.SavePng("pack-move.png");
        stage.Host.MoveTo(stage.PlaceOf((Tindervale.Engine.UI.RectTransform)stage.Strip.TrashDropZone.Transform));
        stage.Host.Step(2);
        stage.Host.SavePng("pack-trash.png");
        OnScreen.AssertDrawings("icons/trash-open");
        // Leaves the trash before letting go, so nothing is sold, and its open lid as well as the
        // lit cells must be gone afterwards.
        stage.Host.MoveTo(stage.Cell(4f, 3f));
        stage.Host.Release();
        stage.Host.Step(5);
        stage.Host.SavePng("pack-dropped.png");
        Assert.Equal((0, 0), (OnScreen.Count("icons/trash-open"), OnScreen.Count("effects/cell")));
    }

    [Fact]
    public void A_strip_of_all_kinds_of_offers()
    {
        var rewarded = Offer("Marine", 0, 2);
        (rewarded.isRewardedAdOffer, rewarded.rewardedAdPlacement) = (true, "shop");
        // Offer marks its offers as already seen; this one is turned back to unseen, which brings
        // the new marker into the picture.
        var discounted = Offer("Firefighter", 20, 3);
        (discounted.isMasteryDiscounted, discounted.showedNewMarker) = (true, false);
        using var stage = new PackingStage(rewarded, discounted, Offer("GreenSnake", 15, 4), Offer("DamageFlag", 30));
        stage.Place("TheBoy", 3, 1, 1);
        stage.Place("TheBoy", 3, 3, 1);
        stage.Place("DamageFlag", 1, 5, 2);
        stage.Backpack.SetBlockedCells([new(0, 0), new(1, 0)], 5);
        stage.Begin();
        // Taken right after the two frames of Begin, while the strip is still coming in; the next
        // picture shows it at rest.
        stage.Host.SavePng("pack-offers-intro.png");
        stage.Host.Step(40);
        stage.Host.SavePng("pack-offers.png");
        OnScreen.AssertDrawings("fighters/Marine-2", "icons/film", "fighters/Firefighter-3", "icons/marker-new", "fighters/GreenSnake-4");
        OnScreen.AssertTexts("20", "15", "30");

        stage.Hold(stage.Cell(3, 1), stage.CardAt(1));
        stage.Host.Step(4);
        stage.Host.SavePng("pack-store.png");
        stage.Host.Release();
        stage.Host.Step(2);
        // The task is not awaited, because the animation only moves on while the host steps.
        _ = stage.Strip.PlayStoredItemsWarningAsync();
        stage.Host.Step(40);
        stage.Host.SavePng("pack-stored.png");
        // Four offers have the indexes 0 to 3, so the stored weapon is appended as 4.
        Assert.True(stage.Strip.TryGetItemView(4)!.IsStoredItem);
        // Opens a blocked cell for 5 coins, and the picture below is taken while its crate is
        // still flying apart.
        stage.Host.Press(stage.Cell(0, 0));
        stage.Host.Release();
        stage.Host.Step(5);
        stage.StripAnimator.SetBool("Show", false);
        stage.Host.Step(9);
        stage.Host.SavePng("pack-hiding.png");
    }
}
