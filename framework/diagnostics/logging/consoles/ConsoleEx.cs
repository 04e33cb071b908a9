namespace Quorin;

/// <summary>Changes the colours of the console and restores them. Has no effect if the output is not a terminal.</summary>
public static class ConsoleEx
{
    static readonly Stack<TextColor> colors = new();

    public readonly record struct TextColor(ConsoleColor FgColor, ConsoleColor BgColor);

    public static void PushTextColor() => colors.Push(new(Console.ForegroundColor, Console.BackgroundColor));

    public static void PushTextColor(ConsoleColor fg) => PushTextColor(fg, Console.BackgroundColor);

    public static void PushTextColor(ConsoleColor fg, ConsoleColor bg)
    {
        PushTextColor();
        Console.ForegroundColor = fg;
        Console.BackgroundColor = bg;
    }

    public static void PopTextColor() => (Console.ForegroundColor, Console.BackgroundColor) = colors.Pop();
}
