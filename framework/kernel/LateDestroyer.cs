namespace Quorin;

public interface ILateDestroyed
{
    void OnLateDestroyed();
}

/// <summary>Destroys objects two frame updates after they were handed over, when nobody of that frame can still hold them.</summary>
public sealed class LateDestroyer
{
    List<ILateDestroyed> curFrameList = [];
    List<ILateDestroyed> prevFrameList = [];
    List<ILateDestroyed> dueList = [];

    public bool IsInitialized { get; private set; }

    /// <summary>Destroys what an earlier start left behind.</summary>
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
