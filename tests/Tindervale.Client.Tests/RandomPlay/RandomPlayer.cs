/*
 * Plays the game through its headless host with random input, while a Watchman notes each step and
 * looks for faults. Play repeats one round: act wildly or calmly, wait some frames, let the
 * Watchman look, and now and then restart from the saved files. A restart replaces the Player, but
 * the random numbers, the press counts and the Watchman live on. Choices come from one seeded
 * generator, so adding, removing or reordering a draw changes what a seed leads to.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.Tests.Balance;
using Tindervale.Client.Tests.Run.Checkpoint;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Platform;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Tests.RandomPlay;

/// <summary>
/// Does whatever a hand can do to the game, at any moment, and the same again for the same seed. Wild spells alternate with
/// calm ones, in which he packs and fights well enough to get somewhere.
/// </summary>
internal sealed class RandomPlayer : IDisposable
{
    /// <summary>
    /// Bounds the income worked out for a high level: at level 250 he is paid for the first 100.
    /// </summary>
    private const int MostLevelsPaid = 100;

    private readonly Random _random;
    /// <summary>
    /// Presses for each path of a button. Paths are made of names, so the counts stay valid when a
    /// restart builds new objects.
    /// </summary>
    private readonly Dictionary<string, int> _presses = [];
    private readonly double _wildness;
    /// <summary>
    /// The chance of a restart after each round.
    /// </summary>
    private readonly double _restlessness;

    private Player _player;
    private bool _isWild;
    /// <summary>
    /// Measured on _seconds. It starts at 0, so the first round chooses a spell.
    /// </summary>
    private double _spellEnd;
    private double _seconds;

    public RandomPlayer(int seed, int levelNumber, bool isRich)
    {
        _random = new Random(seed);
        _wildness = 0.2 + 0.7 * _random.NextDouble();
        _restlessness = Chance(0.3) ? 0.02 : 0.001;
        _player = levelNumber > 1 ? Player.AtLevel(levelNumber) : new Player();
        Begin();
        if (levelNumber == 1) return;

        // The menu has to be there before income can be earned and the wallet changed.
        _player.WaitForScene(SceneNames.Menu);
        var income = new Income(_player);
        income.EarnBefore(Math.Min(levelNumber, MostLevelsPaid));
        if (isRich) income.Spend();
        var wallet = Game.Resolve<WalletDomainService>();
        // About seven currencies in ten are touched: a rich player gets a large sum on top, a poor
        // one loses what he has.
        foreach (var id in GameConstants.CurrencyIds.AllIds.Where(_ => Chance(0.7)))
        {
            if (isRich) wallet.AddCurrency(id, 50_000, null);
            else wallet.TrySpendCurrency(id, wallet.GetCurrency(id), null);
        }

        // Begins play from saved files, with the prepared wealth in them.
        Restart(isOrderly: true);
    }

    public Watchman Watchman { get; } = new();

    private HeadlessHost Game => _player.Game;

    /// <summary>
    /// Null when the game has quit or no battle scene is active, so callers need not ask first.
    /// </summary>
    private BattleState? State => !Game.HasQuit && Scenes.Active.Name == SceneNames.Gameplay ? _player.Host.Controller?.State : null;

    private bool IsPacking => State == BattleState.Prep && _player.Board.HasBackpackService;

    public void Play(double minutes)
    {
        for (var end = _seconds + minutes * 60; _seconds < end;)
        {
            if (_seconds >= _spellEnd) (_isWild, _spellEnd) = (Chance(_wildness), _seconds + _random.Next(5, 60));
            // Actions step frames of their own, so the round is measured from here and not by the
            // wait alone. Long frames count as usual ones.
            var frame = Time.Frame;
            if (_isWild) ActWildly();
            else ActCalmly();
            Wait(_isWild && Chance(0.7) ? _random.Next(12) : _random.Next(20, 70));

            var seconds = (Time.Frame - frame) * HeadlessHost.UsualFrame;
            _seconds += seconds;
            if (!Game.HasQuit) Watchman.Look(_player, seconds);
            // A quit game must be started again. Otherwise he does not restart while the Watchman
            // is suspicious, as that would wipe out the state being watched.
            if (Game.HasQuit || (!Watchman.IsSuspicious && Chance(_restlessness))) Restart(isOrderly: Chance(0.7));
        }
    }

    public void Dispose()
    {
        Quit();
        _player.Dispose();
    }

    private static string PathOf(Transform place) => place.Parent is { } parent ? $"{PathOf(parent)}/{place.Name}" : place.Name;

    /// <summary>
    /// Needed after each new Player, so that the engine's own chance also follows from the seed.
    /// </summary>
    private void Begin() => EngineRandom.Seed(_random.Next());

    /// <summary>Most faults lie where one thing ends and the next begins, so that is when he likes to interfere.</summary>
    private void Wait(int frames)
    {
        // One wait in twenty runs on the longest frames the engine allows.
        var delta = Chance(0.05) ? Time.LongestFrame : HeadlessHost.UsualFrame;
        var before = (Scenes.Active, State);
        // Stops at the first change of scene or battle state, which is the moment to interfere.
        for (var i = 0; i < frames && !Game.HasQuit && before == (Scenes.Active, State); i++) Game.Step(1, delta);
        if (Game.HasQuit || before == (Scenes.Active, State) || !Chance(_wildness)) return;
        // At least half the time this is 0 and he acts at once; otherwise he lets up to 59 frames
        // of the change go by.
        Game.Step(_random.Next(2) * _random.Next(60));
        if (Chance(0.8)) PressAnyButton(isAnyAsGood: true);
        else Disturb();
    }

    private void ActWildly()
    {
        switch (_random.Next(100))
        {
            // Outside packing this case does not match, and its 25 in 100 go to pressing buttons.
            case < 25 when IsPacking: Pack(); break;
            case < 65: PressAnyButton(); break;
            case < 72: Tap(Anywhere()); break;
            case < 86: Drag(Anywhere(), Anywhere()); break;
            case < 90: TurnWheel(); break;
            default: Disturb(); break;
        }
    }

    private void ActCalmly()
    {
        // Follows the tutorial's finger some of the time. In a fight with no popup open he mostly
        // does nothing and lets it run.
        if (Game.Find<Finger>() is { View.ActiveInHierarchy: true } finger && Chance(0.3))
            Tap(Player.Seen(new Vector2(finger.Transform.Position.X, finger.Transform.Position.Y)));
        else if (IsPacking && !Watchman.IsPopupOpen && Chance(0.8)) Pack();
        else if (Watchman.IsPopupOpen || !Watchman.IsFighting || Chance(0.1)) PressAnyButton();
    }

    private void Disturb()
    {
        switch (_random.Next(100))
        {
            case < 75:
                Watchman.Note("Escape");
                Game.Key(Key.Escape);
                break;
            case < 97:
                // Usually under ten minutes, one time in five up to three days.
                var seconds = Chance(0.2) ? _random.Next(3 * 24 * 3600) : _random.Next(600);
                Watchman.Note($"away for {seconds} s");
                Game.Sleep(seconds);
                break;
            default:
                Game.SavePng("random-player.png");
                break;
        }
    }

    /// <summary>Prefers what he has seldom pressed, and when calm what leads into a battle and not out of it.</summary>
    private void PressAnyButton(bool isAnyAsGood = false)
    {
        // A weighted draw: -ln(random) / appeal tends to be smaller for a greater appeal, so with
        // appeals 3 and 1 the first leads three times in four. An appeal of 0 is filtered out
        // before it could be a divisor. Sorting reads the whole list first, so a tap cannot
        // disturb the loop.
        var buttons = Watchman.All<IPointerClick>().Cast<Component>().Where(button => button is not Button { Interactable: false })
            .Select(button => (button.Transform, Path: PathOf(button.Transform)))
            .Where(button => isAnyAsGood || AppealOf(button.Path) > 0)
            .OrderBy(button => -Math.Log(_random.NextDouble()) / (isAnyAsGood ? 1 : AppealOf(button.Path)));
        foreach (var (button, path) in buttons)
        {
            // Covered or off the screen: the next in the drawn order gets its turn.
            if (PlaceOn(button) is not { } place) continue;
            _presses[path] = _presses.GetValueOrDefault(path) + 1;
            Tap(place, path);
            while (_isWild && Chance(0.25))
            {
                Game.Step(_random.Next(15));
                Tap(place, "the same again");
            }

            return;
        }

        // No button could be reached.
        Tap(Anywhere());
    }

    /// <summary>
    /// A button never pressed has 1, one pressed three times 1 / 4. Ways out of a battle get 0 when
    /// he is calm or the Watchman is suspicious, so that they are not taken.
    /// </summary>
    private double AppealOf(string path) => Path.GetFileName(path) switch
    {
        "HomeButton" or "SurrenderButton" or "ReturnToMenuButton" => _isWild && !Watchman.IsSuspicious ? 0.03 : 0,
        "StartBattleButton" or "PlayButton" => _isWild ? 0.1 : 3,
        "MainMenuTab" or "CloseButton" when !_isWild => 1,
        _ => 1.0 / (1 + _presses.GetValueOrDefault(path)),
    };

    /// <summary>A point at which the pointer reaches the element, if a few tries find one.</summary>
    private Vector2? PlaceOn(Transform element)
    {
        if (element is not RectTransform area || Camera.Of(Scenes.Active) is null) return null;
        // The first try is the exact centre, since the offset is multiplied by 0; the second is a
        // random point of the area.
        for (var i = 0; i < 2; i++)
        {
            var aside = (new Vector2(_random.NextSingle(), _random.NextSingle()) - new Vector2(0.5f)) * area.Rect.Size * i;
            var place = Player.Seen(area.ToWorld(area.Rect.Center + aside));
            // The point must lie on the screen, and what the pointer hits there must be the
            // element or something inside it.
            if (place == Vector2.Clamp(place, Vector2.Zero, Screen.Size) && Hits.At(place, out _)?.Transform.IsWithin(area) == true) return place;
        }

        return null;
    }

    private void Pack()
    {
        var backpack = _player.Backpack;
        // Asks for twelve places and drops those without a card.
        var cards = Enumerable.Range(0, 12).Select(_player.Strip.TryGetItemView).Where(card => card is not null).ToList();
        if (backpack.BlockedCells.Count > 0 && Chance(0.05)) Tap(_player.Seen(OneOf([.. backpack.BlockedCells])), "a blocked cell");
        else if (backpack.Placements.Count > 0 && (cards.Count == 0 || Chance(0.35)))
        {
            var weapon = OneOf([.. backpack.Placements]);
            var equal = _player.FindEqual(weapon.item!.itemId, weapon.item.tier, weapon);
            var from = _player.Seen(weapon.origin);
            // Wild, he mostly drops it anywhere or on some weapon; otherwise he puts it on an
            // equal one if there is one.
            if (_isWild && Chance(0.7)) Drag(from, Chance(0.5) ? Anywhere() : _player.Seen(OneOf([.. backpack.Placements]).origin));
            else if (equal is not null) Drag(from, _player.Seen(equal.origin));
            else if (Chance(0.3)) Tap(from, "a fighter");
        }
        else if (cards.Count > 0)
        {
            var card = OneOf(cards)!;
            var from = Player.Seen(card.visualRoot!);
            // The tier is the last digit of the level text: '3' - '0' = 3.
            var equal = _player.FindEqual(card.WeaponId, card.levelText!.Text[^1] - '0');
            if (_isWild && Chance(0.4)) Drag(from, Anywhere());
            else if (equal is not null) Drag(from, _player.Seen(equal.origin), isAimed: true);
            else if (backpack.TryFindFreeOriginForShape(card.CurrentShape, out var free)) Drag(from, _player.Seen(free), isAimed: true);
        }
    }

    private void Tap(Vector2 place, string what = "")
    {
        // Noted before the press, so that a fault it causes is reported with this step as the
        // last.
        Watchman.Note($"tap {what} {place:F0}");
        Game.Press(place);
        if (_isWild && Chance(0.1)) Game.Step(_random.Next(60));
        Game.Release();
    }

    private void Drag(Vector2 from, Vector2 to, bool isAimed = false)
    {
        Watchman.Note($"drag {from:F0} to {to:F0}");
        Game.Press(from);
        // Wild drags may jump there in a single frame; calm ones take at least eight.
        var frames = _random.Next(_isWild ? 1 : 8, 20);
        for (var i = 1; i <= frames; i++) Game.MoveTo(Vector2.Lerp(from, to, i / (float)frames));

        // The weapon does not hang on the pointer by its first cell.
        if (isAimed && IsPacking && _player.Board.TryGetCurrentPreview(out _, out _, out var shown)) Game.MoveTo(to + to - _player.Seen(shown));
        if (_isWild && Chance(0.1)) Game.Step(_random.Next(120));
        // Something may happen while the weapon is still in hand.
        if (_isWild && Chance(0.05)) Disturb();
        Game.Release();
    }

    private void TurnWheel()
    {
        Watchman.Note("wheel");
        Game.MoveTo(Anywhere());
        // The pointer was moved first, as the wheel acts on what lies under it; the step lets the
        // event be handled.
        InputFeed.Post(new InputEvent(InputKind.Wheel, new Vector2(0f, _random.Next(-30, 30))));
        Game.Step();
    }

    /// <param name="isOrderly">False for a power cut, after which only what was saved before is there.</param>
    private void Restart(bool isOrderly)
    {
        Watchman.Note($"restart, orderly: {isOrderly}");
        // Read before quitting, so this is what a power cut leaves behind.
        var files = RunScenes.ReadFiles();
        // Counted while the old game still runs, for Welcome to compare. Null when the game has
        // already quit or the cut may rightly lose something.
        var owned = Game.HasQuit || !isOrderly ? null : Watchman.CountBelongings(_player);
        var then = Clock.UtcNow.AddSeconds(Chance(0.3) ? _random.Next(3 * 24 * 3600) : 10);
        Quit();
        // An orderly end may save while quitting, so the files are read again, before the old
        // player is disposed.
        if (isOrderly) files = RunScenes.ReadFiles();
        _player.Dispose();
        _player = new Player(then, files);
        Begin();
        Game.RunUntil(() => Scenes.Active != Scenes.Boot, 5);
        Watchman.Note($"back at {then:s}");
        Watchman.Welcome(_player, owned);
    }

    private void Quit()
    {
        Game.RequestQuit();
        // The request takes effect in a frame. The log is read afterwards, so that faults on the
        // way out are found too.
        Game.Step();
        Watchman.ReadLog(Game);
    }

    private bool Chance(double share) => _random.NextDouble() < share;

    /// <summary>
    /// Fails on an empty list, so callers check the count first.
    /// </summary>
    private T OneOf<T>(List<T> choices) => choices[_random.Next(choices.Count)];

    // Not up into the corner that opens the developer menu.
    private Vector2 Anywhere() => new Vector2(_random.NextSingle(), _random.NextSingle() * 0.97f) * Screen.Size;
}
