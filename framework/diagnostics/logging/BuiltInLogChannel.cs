namespace Quorin;

public static class BuiltInLogChannel
{
    /// <summary>The channel of lines that don't name one.</summary>
    public const string Default = "Default";

    /// <summary>The channel whose level counts for all undefined ones, if <see cref="Logger.UsePredefinedChannel"/> is on.</summary>
    public const string Undefined = "Undefined";
}
