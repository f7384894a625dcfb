/*
 * Renders the effects and then the music loops into one folder, effects as WAV at their chapter's
 * loudness and loops as OGG at the level their Stage has already set.
 */
using System.Diagnostics;
using Tindervale.Gameplay.Services.Audio;
using Tindervale.Sounds.Effects;
using Tindervale.Sounds.Files;
using Tindervale.Sounds.Music;
using Tindervale.Sounds.Signal;

const float MusicQuality = 0.4f;

// Writes every sound of the game into the folder given, or into content/sounds beside the project's tools.
var folder = args.Length > 0 ? args[0] : Path.Combine(ProjectFolder(), "content", "sounds");
var clock = Stopwatch.StartNew();
Directory.CreateDirectory(folder);

Chapter[] chapters = [Hits.Chapter, Monsters.Chapter, Bosses.Chapter, Fighters.Chapter, Buttons.Chapter, Screens.Chapter, Rewards.Chapter];
var effects = chapters.SelectMany(chapter => chapter.Select(recipe => (Id: recipe.Key, Make: recipe.Value, chapter.Loudness)));
// Each effect gets its own Dice, seeded by its id, so the order in which threads run does not
// change the result. An id must occur only once, since it names the output file.
Parallel.ForEach(effects, effect =>
{
    var sound = Loudness.Finish(effect.Make(new Dice(effect.Id.ToString())), effect.Loudness);
    WavFile.Write(Path.Combine(folder, $"{effect.Id}.wav"), sound.Samples, Sound.Rate);
});

(ESound Id, Func<Stage> Play)[] loops = [(ESound.Menu_Music, MenuMusic.Play), (ESound.Game_Music, BattleMusic.Play), (ESound.Boss_Music, BossMusic.Play)];
Parallel.ForEach(loops, loop =>
{
    var stage = loop.Play();
    OggFile.Write(Path.Combine(folder, $"{loop.Id}.ogg"), stage.Left, stage.Right, MusicQuality);
});

Console.WriteLine($"{Directory.GetFiles(folder).Length} sounds in {clock.Elapsed.TotalSeconds:F1} s");

// The compiler fills in the path of this source file, so the default folder depends on where the
// program was built, not where it runs.
static string ProjectFolder([System.Runtime.CompilerServices.CallerFilePath] string file = "") =>
    Path.GetFullPath(Path.Combine(Path.GetDirectoryName(file)!, "..", ".."));
