/*
 * Turns the words of a command line into HostOptions. Read looks up each setting on its own
 * through Value, so the order of the options does not matter and unknown words are passed over;
 * Seconds gives benches the same lookup for durations. A missing option keeps its default, while a
 * malformed size, seed or duration throws an ArgumentException.
 */
using System.Globalization;

namespace Engine;

/// <summary>Start options as people type them: --data DIR, --size WxH, --seed N, --headless, --verbose. The program and its benches share them.</summary>
public static class HostArguments
{
    public static HostOptions Read(string[] arguments)
    {
        var options = new HostOptions
        {
            AssetsFolder = Path.Combine(AppContext.BaseDirectory, "Assets"),
            CommandLine = arguments,
            Headless = arguments.Contains("--headless"),
            Verbose = arguments.Contains("--verbose"),
            PersistentFolder = Value(arguments, "--data") ?? ""
        };
        if (Value(arguments, "--size") is { } size)
        {
            var parts = size.Split('x');
            // "1280x720" splits into 1280 and 720; a third part, a non-number or a side below 16
            // is refused.
            if (parts.Length != 2 || !int.TryParse(parts[0], out var width) || !int.TryParse(parts[1], out var height) || width < 16 || height < 16)
                throw new ArgumentException($"--size wants something like 1280x720, not '{size}'");
            (options.Width, options.Height) = (width, height);
        }
        if (Value(arguments, "--seed") is { } seed)
            options.Seed = uint.TryParse(seed, out var number) ? number : throw new ArgumentException($"--seed wants a whole number, not '{seed}'");
        // May be repeated, unlike the others: a later value for the same key wins. Only the first
        // "=" splits, so "a=b=c" stores "b=c" under "a".
        for (var i = 1; i < arguments.Length; i++)
            if (arguments[i - 1] == "--config" && arguments[i].Split('=', 2) is [var key, var value])
                options.Config[key] = value;
        return options;
    }

    /// <summary>What follows a name, or null when it is not there.</summary>
    public static string? Value(string[] arguments, string name)
    {
        var index = Array.IndexOf(arguments, name);
        // A name that stands last has no value and counts as missing.
        return index >= 0 && index + 1 < arguments.Length ? arguments[index + 1] : null;
    }

    public static float Seconds(string[] arguments, string name, float otherwise)
    {
        if (Value(arguments, name) is not { } text) return otherwise;
        return float.TryParse(text, CultureInfo.InvariantCulture, out var seconds) && float.IsFinite(seconds)
            ? seconds : throw new ArgumentException($"{name} wants seconds, not '{text}'");
    }
}
