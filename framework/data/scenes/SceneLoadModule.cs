using System.Collections;

namespace Quorin;

/// <summary>Loads scenes one after another by priority, and reports the progress. All its messages have the scene as filter.</summary>
public class SceneLoadModule : Module
{
    /// <summary>The progress at which a scene that stands by is complete, except for its activation.</summary>
    const float HELD_BACK = 0.9f;

    // These objects are reused: handlers must not keep them.
    readonly LoadStarted startedMsg = new();
    readonly LoadProgress progressMsg = new();
    readonly LoadStandBy standByMsg = new();
    readonly LoadCompleted completedMsg = new();

    /// <summary>The requests that wait, the next one first.</summary>
    readonly List<LoadRequest> waiting = [];
    Chore loadingChore = null!;

    /// <summary>The scene that was the last to start loading.</summary>
    public string CurrentLoadingScene { get; private set; } = "";

    /// <summary>While true, no further scene starts loading.</summary>
    public bool Paused { get; set; }

    /// <summary>Asks for a scene. The reply comes when the load has succeeded or failed.</summary>
    public class LoadRequest : SuccessRequestBase
    {
        public string SceneName = "";

        /// <summary>Scenes with a higher priority are loaded first.</summary>
        public int Priority;

        /// <summary>Whether the loaded scene waits until somebody calls <see cref="Apply"/>.</summary>
        public bool StandBy;

        /// <summary>Whether the scene is added to the open ones instead of replacing them.</summary>
        public bool Additive;

        /// <summary>Called with the scene's name, whether it was loaded, and how long that took in seconds of real time.</summary>
        public Action<string, bool, float>? OnCompleted;
        public Action<string, float>? OnProgress;
        public Action<string>? OnStandBy;

        /// <summary>How long the load took, in seconds of real time.</summary>
        public float Elapsed;
    }

    public class LoadStarted : MessageBase
    {
        public string SceneName = "";
    }

    /// <summary>Sent in every frame of a load.</summary>
    public class LoadProgress : MessageBase
    {
        public string SceneName = "";

        /// <summary>How much is loaded, from 0 to 1.</summary>
        public float Rate;
    }

    /// <summary>Sent when a scene is loaded and waits for <see cref="Apply"/>.</summary>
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

    /// <summary>Activates the scene that stands by; false when there is none.</summary>
    public bool Apply() => new ApplyCall().Dispatch();

    [RequestHandler] void Handler_LoadRequest(LoadRequest request) => AddJob(request);

    /// <summary>Adds a request in the order of priorities. If nothing else is loading, it starts at once.</summary>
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
            // Null means that there is no such scene, so the request has failed.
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

        // Start to listen before announcing the scene, because the answer may come at once.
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
