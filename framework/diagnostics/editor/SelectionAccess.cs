namespace Quorin;

public static class SelectionAccess
{
    /// <summary>Outside of an editor nothing is selected.</summary>
    public static bool Contains(object obj) => false;
}
