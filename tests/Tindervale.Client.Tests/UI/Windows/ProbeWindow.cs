using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;

namespace Tindervale.Client.Tests.UI.Windows;

public abstract class ProbeWindow : BaseWindow
{
    [Inject] private readonly Diary _diary = null!;

    public override void ApplyArgs(IWindowArgs? args) => _diary.Add($"{Id} args {(args as Words)?.Text ?? "none"}");

    protected override async Task OnOpenAsync(CancellationToken cancellationToken)
    {
        _diary.Add($"{Id} opens");
        await Frames.Delay(_diary.Pace, cancellationToken);
    }

    protected override async Task OnCloseAsync(WindowCloseRequest closeRequest, CancellationToken cancellationToken)
    {
        _diary.Add($"{Id} closes by {closeRequest.Reason}");
        await Frames.Delay(_diary.Pace, cancellationToken);
    }
}

public sealed class Camp : ProbeWindow;

public sealed class Shop : ProbeWindow;

public sealed class Quests : ProbeWindow;

public sealed class Offer : ProbeWindow;

public sealed class Hint : ProbeWindow;

public sealed class Lost : ProbeWindow;

public sealed class ProbeBinding : WindowPresenterBinding<ProbeWindow, Words>
{
    protected override Type PresenterType => typeof(ProbePresenter);
}

public sealed class ProbePresenter : IWindowPresenter<ProbeWindow, Words>
{
    [Inject] private readonly Diary _diary = null!;

    private string _id = "";

    public Task OnCreatedAsync(ProbeWindow window, WindowRuntimeContext context, CancellationToken cancellationToken)
    {
        _id = window.Id;
        return Note("created");
    }

    public Task OnOpeningAsync(ProbeWindow window, Words? args, WindowOpenRequest request, CancellationToken cancellationToken) =>
        Note("opening");

    public Task OnOpenedAsync(ProbeWindow window, WindowOpenRequest request, CancellationToken cancellationToken) => Note("opened");

    public Task OnClosingAsync(ProbeWindow window, WindowCloseRequest request, CancellationToken cancellationToken) => Note("closing");

    public Task OnClosedAsync(ProbeWindow window, WindowCloseRequest request, CancellationToken cancellationToken) =>
        Note(window.CurrentHandle!.IsCompleted ? "closed, answered" : "closed");

    public void Dispose() => _diary.Add($"{_id} presenter disposed");

    private async Task Note(string step) => _diary.Add($"{_id} presenter {step}");
}
