using System.Collections;

namespace Quorin;

/// <summary>Loads scenes one after the other, the most urgent first, and tells how far it is. The scene's name is the filter of all its messages.</summary>
public class SceneLoadModule : Module
{
    /// <summary>Progress at which a scene that stands by is complete but for its activation.</summary>
    const float HELD_BACK = 0.9f;

    // Reused: handlers keep no reference.
    readonly LoadStarted startedMsg = new();
    readonly LoadProgress progressMsg = new();
    readonly LoadStandBy standByMsg = new();
    readonly LoadCompleted completedMsg = new();

    /// <summary>What waits, the next one first.</summary>
    readonly List<LoadRequest> waiting = [];
    Chore loadingChore = null!;

    /// <summary>The scene whose load began last.</summary>
    public string CurrentLoadingScene { get; private set; } = "";

    /// <summary>No further load begins.</summary>
    public bool Paused { get; set; }

    /// <summary>Answered when the load has ended, well or not.</summary>
    public class LoadRequest : SuccessRequestBase
    {
        public string SceneName = "";

        /// <summary>Larger ones load earlier.</summary>
        public int Priority;

        /// <summary>Holds the loaded scene back until somebody calls <see cref="Apply"/>.</summary>
        public bool StandBy;

        /// <summary>Beside the open scenes instead of in their place.</summary>
        public bool Additive;

        /// <summary>Scene, success, real seconds.</summary>
        public Action<string, bool, float>? OnCompleted;
        public Action<string, float>? OnProgress;
        public Action<string>? OnStandBy;

        /// <summary>Real seconds that the load took.</summary>
        public float Elapsed;
    }

    public class LoadStarted : MessageBase
    {
        public string SceneName = "";
    }

    /// <summary>Once a frame.</summary>
    public class LoadProgress : MessageBase
    {
        public string SceneName = "";

        /// <summary>0 to 1.</summary>
        public float Rate;
    }

    /// <summary>The scene waits for <see cref="Apply"/>.</summary>
    public class LoadStandBy : MessageBase
    {
        public string SceneName = "";
    }

    public class LoadCompleted : MessageBase
    {
        public string SceneName = "";
        public bool Success;
        public float Elapsed;
    }

    public class ApplyCall : MessageBase;

    public override void OnRegistered() => loadingChore = new Chore(LoadAll);

    public void Load(
        string sceneName, int priority = 0, bool additive = false, bool standBy = false,
        Action<string, bool, float>? onCompleted = null, Action<string, float>? onProgress = null, Action<string>? onStandBy = null) =>
        AddJob(new()
        {
            Filter = this, SceneName = sceneName, Priority = priority, Additive = additive, StandBy = standBy,
            OnCompleted = onCompleted, OnProgress = onProgress, OnStandBy = onStandBy,
        });

    /// <summary>Lets the scene in that stands by; false when none does.</summary>
    public bool Apply() => new ApplyCall().Dispatch();

    [RequestHandler] void Handler_LoadRequest(LoadRequest request) => AddJob(request);

    /// <summary>A load that finds nothing before it begins at once.</summary>
    void AddJob(LoadRequest request)
    {
        waiting.InsertOrAdd(request, other => other.Priority < request.Priority);
        loadingChore.Execute();
    }

    IEnumerator LoadAll()
    {
        while (waiting.Count > 0)
        {
            while (Paused) yield return WaitFor.Update();
            var request = waiting[0];
            waiting.RemoveAt(0);
            request.Success = false;
            CurrentLoadingScene = startedMsg.SceneName = request.SceneName;
            var startTime = TimeEx.RealtimeSinceStartup;
            startedMsg.Dispatch(request.SceneName);
            // An unknown scene is no load at all.
            if (SceneManager.LoadAsync(request.SceneName, request.Additive) is { } load)
            {
                yield return Load(request, load);
                request.Success = true;
            }
            Complete(request, TimeEx.RealtimeSinceStartup - startTime);
        }
    }

    IEnumerator Load(LoadRequest request, AsyncOperation load)
    {
        load.AllowActivation = !request.StandBy;
        yield return WaitFor.Update();
        while (!load.IsDone && !(request.StandBy && load.Progress >= HELD_BACK))
        {
            request.OnProgress?.Invoke(request.SceneName, load.Progress);
            (progressMsg.SceneName, progressMsg.Rate) = (request.SceneName, load.Progress);
            progressMsg.Dispatch(request.SceneName);
            yield return WaitFor.Update();
        }
        if (!request.StandBy) yield break;

        // Listens before it is announced: the answer may come at once.
        var apply = WaitFor.Message<ApplyCall>();
        request.OnStandBy?.Invoke(request.SceneName);
        standByMsg.SceneName = request.SceneName;
        standByMsg.Dispatch(request.SceneName);
        yield return apply;
        load.AllowActivation = true;
        yield return WaitFor.Update();
    }

    void Complete(LoadRequest request, float elapsed)
    {
        request.Elapsed = elapsed;
        request.OnCompleted?.Invoke(request.SceneName, request.Success, elapsed);
        request.Reply();
        (completedMsg.SceneName, completedMsg.Success, completedMsg.Elapsed) = (request.SceneName, request.Success, elapsed);
        completedMsg.Dispatch(request.SceneName);
    }
}
