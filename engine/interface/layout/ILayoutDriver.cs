namespace Engine;

/// <summary>A component that sets the places and sizes of its children, or its own.</summary>
public interface ILayoutDriver
{
    void SetHorizontal();
    void SetVertical();
}
