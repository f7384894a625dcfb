using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Run.Checkpoint;
using Tindervale.Gameplay.Save;

namespace Tindervale.Client.UI.ResumePrompt;

/// <summary>Switches from the menu to the battle.</summary>
internal static class BattleLauncher
{
    /// <summary>Switches to the battle scene. Returns false, and cancels a queued dungeon launch, if the switch failed.</summary>
    public static async Task<bool> EnterAsync(DungeonRunSessionService dungeons)
    {
        var curtain = await SceneCurtain.CloseAsync();
        try
        {
            await new SceneTransitionService().SwitchToSceneAsync(SceneNames.Gameplay, LoadMode.Additive, SceneNames.Menu);
        }
        catch (Exception e)
        {
            Log.Exception(e);
        }
        finally
        {
            curtain.Open();
        }

        // The battle has begun even if the menu could not be unloaded.
        if (Scenes.Active.Name == SceneNames.Gameplay) return true;
        dungeons.CancelPendingLaunch();
        return false;
    }

    /// <summary>Enters the run of the checkpoint, be it a level or a dungeon.</summary>
    public static Task<bool> ResumeAsync(DungeonRunSessionService dungeons)
    {
        if (new RunProgressSaveService(new LocalJsonSaveStorage()).TryLoad(out var run) && run.IsDungeonRun)
            dungeons.QueueLaunch(run.levelSourceId, run.DungeonLaunchLevelIndex);
        return EnterAsync(dungeons);
    }
}
