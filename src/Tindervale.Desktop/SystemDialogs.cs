using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Tindervale.Engine.Platform;
using Tindervale.Engine.Services;
using static SDL.SDL3;

namespace Tindervale.Desktop;

/// <summary>The system's own file dialogs. Results may arrive on any thread; awaiting code resumes on the main thread.</summary>
internal sealed class SystemDialogs : IFileDialogs
{
    public async Task<FileAnswer> SaveCopyAsync(string source, string name, string last)
    {
        var folder = Path.GetDirectoryName(last) is { Length: > 0 } known ? known : Environment.GetFolderPath(Environment.SpecialFolder.MyDocuments);
        var answer = await Ask("export", Path.Combine(folder, name), isSaving: true);
        return answer.Outcome == FileOutcome.Completed ? Copy(FileStore.PathOf(source), answer.Text, answer) : answer;
    }

    public async Task<FileAnswer> PickIntoAsync(string target, string last)
    {
        var answer = await Ask("import", last, isSaving: false);
        return answer.Outcome == FileOutcome.Completed ? Copy(answer.Text, FileStore.PathOf(target), answer) : answer;
    }

    private static FileAnswer Copy(string from, string to, FileAnswer answer)
    {
        try
        {
            File.Copy(from, to, overwrite: true);
            return answer;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return new FileAnswer(FileOutcome.Failed, e.Message);
        }
    }

    private static unsafe Task<FileAnswer> Ask(string operation, string start, bool isSaving)
    {
        var request = new Request(operation, new TaskCompletionSource<FileAnswer>(TaskCreationOptions.RunContinuationsAsynchronously));
        var handle = GCHandle.ToIntPtr(GCHandle.Alloc(request));
        if (isSaving) SDL_ShowSaveFileDialog(&Answer, handle, null, null, 0, start);
        else SDL_ShowOpenFileDialog(&Answer, handle, null, null, 0, start, false);
        return request.Answer.Task;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static unsafe void Answer(nint state, byte** files, int filter)
    {
        var handle = GCHandle.FromIntPtr(state);
        var request = (Request)handle.Target!;
        handle.Free();
        request.Answer.SetResult(files == null ? new FileAnswer(FileOutcome.Failed, SDL_GetError() ?? "")
            : *files == null ? new FileAnswer(FileOutcome.Cancelled, request.Operation)
            : new FileAnswer(FileOutcome.Completed, Marshal.PtrToStringUTF8((nint)(*files))!));
    }

    private sealed record Request(string Operation, TaskCompletionSource<FileAnswer> Answer);
}
