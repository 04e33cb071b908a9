namespace Engine;

/// <summary>Places its children, or itself.</summary>
public interface ILayoutDriver
{
    void SetHorizontal();
    void SetVertical();
}
