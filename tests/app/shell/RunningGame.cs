using Services;
using Varnok.Protocol;

namespace Tessaly.Tests;

/// <summary>Runs the whole game without a window. Time advances only with the frames that a test runs.</summary>
sealed class RunningGame : GameFixture
{
    /// <summary>The folder in the data folder where tests can put resources that replace the game's own.</summary>
    public const string OWN_CONTENT = "Content";

    const int PATIENCE = 60 * 60;

    readonly EngineHost host;

    /// <param name="prepare">Called with the data folder before the game starts, to put files there as an earlier run would.</param>
    /// <param name="meetsTutorial">Whether tutorials and cutscenes play as for a new player. They are off by default.</param>
    /// <param name="config">Settings, each written as KEY=VALUE.</param>
    public RunningGame(Action<string>? prepare = null, bool withEvents = false, bool meetsTutorial = false, bool withOffers = false,
        bool withMail = false, string[]? config = null)
    {
        prepare?.Invoke(Folder);
        var options = Launch.GameOptions(["--headless", "--data", Folder, .. (config ?? []).SelectMany(pair => (string[])["--config", pair])]);
        options.AssetsFolder = ContentTests.Assets;
        // Daily gifts come only in tests that ask for them.
        options.Config[AttendanceModule.NO_GIFTS] = "True";
        options.Config[EventCalendar.NO_EVENTS] = $"{!withEvents}";
        options.Config[OfferTable.NO_OFFERS] = options.Config[PiggyBankModule.NO_PIGGY_BANK] = $"{!withOffers}";
        options.Config[GameMail.NO_MAIL] = $"{!withMail}";
        options.Config[FacebookSuggestDialog.NO_INVITATION] = "True";
        if (Directory.Exists(Path.Combine(Folder, OWN_CONTENT))) options.ContentFolders.Add(Path.Combine(Folder, OWN_CONTENT));
        if (!meetsTutorial) options.Config[TownTutorial.SKIP_SWITCH] = "True";
        host = new EngineHost(options);
        host.LoadFirstScene("Main");
    }

    public static AppStateModule.State State => States.CurrentState;

    static AppStateModule States => GameSystem.FindModule<AppStateModule>()!;

    /// <summary>Whether the screen for this state is there, with nothing in front of it.</summary>
    public static bool IsAt(AppStateModule.State state) =>
        State == state && !States.IsTravelling && GameSystem.FindModule<TransitionModule>()!.State == TransitionState.In && !GameSystem.FindModule<InputBlockModule>()!.IsBlocked;

    public void Frames(int count, float seconds = 1f / 60)
    {
        for (var i = 0; i < count; i++) host.Step(seconds);
    }

    public void Until(Func<bool> condition, string what)
    {
        for (var frame = 0; !condition(); frame++)
        {
            Assert.True(frame < PATIENCE, $"{what}, but at {State}: curtain {GameSystem.FindModule<TransitionModule>()!.State}, input blocked {GameSystem.FindModule<InputBlockModule>()!.IsBlocked}\n{Problems}");
            host.Step();
        }
    }

    /// <summary>Waits until the title shows its button and the game is connected.</summary>
    public void StartUp() => Until(() => IsAt(AppStateModule.State.Title) && GameSystem.FindModule<ServerModule>()!.IsOpened, "on the way to the title");

    public void Resize(int width, int height) => host.Resize(width, height);
    public void SetInFront(bool value) => host.SetInFront(value);

    public void Press(KeyCode key)
    {
        Input.Inject(new(InputKind.KeyDown) { Key = key });
        Frames(1);
        Input.Inject(new(InputKind.KeyUp) { Key = key });
        Frames(1);
    }

    /// <summary>Clicks an object as soon as it is there and nothing covers it, and then waits for a second.</summary>
    public void Click(string path)
    {
        var place = Vector2.Zero;
        var framesAtRest = 0;
        Until(IsReady, $"waiting for {path}");
        Input.Inject(new(InputKind.PointerDown) { Position = place });
        Frames(1);
        Input.Inject(new(InputKind.PointerUp) { Position = place });
        Frames(60);

        // The object must have stopped moving, as it may still be sliding in.
        bool IsReady()
        {
            if (PlayTarget.Find(path) is not { } node) return false;
            var before = place;
            place = PlayTarget.Centre(node);
            framesAtRest = Vector2.Distance(before, place) < 2 && PlayTarget.Cover(node, place) == null ? framesAtRest + 1 : 0;
            return framesAtRest > 2;
        }
    }

    public static bool Shows(string path) => PlayTarget.Find(path) != null;

    public static string TextOf(string path) => PlayTarget.Find(path)?.GetComponent<Text>()!.Value ?? $"no {path}";

    /// <summary>Sends a message that leads to another state, and waits until that is reached.</summary>
    public void GoTo(AppStateModule.State state, MessageBase call)
    {
        call.Dispatch();
        Until(() => IsAt(state), "on the way to " + state);
    }

    /// <summary>Sends a request and closes the connection, so that the server grants it but the game never gets the reply.</summary>
    public void LoseReply<T>(Action ask, int coinsAfterwards) where T : RequestBase
    {
        var isSent = false;
        // This handler runs last, when the request has already been given to the connection.
        GameSystem.Dispatcher.RegisterHandler<T>(_ =>
        {
            if (!isSent) GameSystem.FindModule<ServerModule>()!.Close();
            isSent = true;
        }, priority: (int)HandlerPriority.Last, kind: DispatchKind.Request);
        ask();
        Until(() => isSent, "waiting for the request");
        Frames(1);
        var account = GameSystem.FindModule<LuskModule>()!.Qosn;
        Assert.True(SpinWait.SpinUntil(() => AccountFile.Read(Folder, account)![ServerItemType.Coin] == coinsAfterwards, TimeSpan.FromSeconds(20)));
    }

    protected override void Stop() => host.Dispose();
}
