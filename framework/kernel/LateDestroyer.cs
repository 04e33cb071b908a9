namespace Quorin;

public interface ILateDestroyed
{
    void OnLateDestroyed();
}

/// <summary>Destroys objects two frames after they were passed to it, when nobody can be using them any more.</summary>
public sealed class LateDestroyer
{
    List<ILateDestroyed> curFrameList = [];
    List<ILateDestroyed> prevFrameList = [];
    List<ILateDestroyed> dueList = [];

    public bool IsInitialized { get; private set; }

    /// <summary>Starts the service, after destroying what an earlier run left behind.</summary>
    public void Initialize()
    {
        if (IsInitialized) return;
        Update();
        Update();
        IsInitialized = true;
    }

    public void Cleanup() => IsInitialized = false;

    public void Register(ILateDestroyed obj) => curFrameList.Add(obj);

    public void Update()
    {
        (dueList, prevFrameList, curFrameList) = (prevFrameList, curFrameList, dueList);
        foreach (var obj in dueList) Guard.Run(obj, static due => due.OnLateDestroyed());
        dueList.Clear();
    }
}
