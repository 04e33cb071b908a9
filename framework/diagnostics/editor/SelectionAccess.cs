namespace Quorin;

public static class SelectionAccess
{
    /// <summary>Always false, because nothing is selected without an editor.</summary>
    public static bool Contains(object obj) => false;
}
