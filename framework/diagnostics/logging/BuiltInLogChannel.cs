namespace Quorin;

public static class BuiltInLogChannel
{
    /// <summary>The channel of lines that name none.</summary>
    public const string Default = "Default";

    /// <summary>Its level holds for every channel that nobody defined, when only defined ones are used.</summary>
    public const string Undefined = "Undefined";
}
