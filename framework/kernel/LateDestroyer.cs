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

    public void Register(ILateDestroyed obj) => curFrameList.Add(obj);

    public void Update()
    {
        var destroyed = prevFrameList;
        prevFrameList = curFrameList;
        curFrameList = [];
        foreach (var obj in destroyed) Guard.Run(obj.OnLateDestroyed);
    }
}
