using System.CommandLine;
using System.CommandLine.Parsing;
using System.Globalization;

namespace Tessaly;

/// <summary>The command line, read and checked. A mistake in it is a <see cref="UsageException"/> with a line for the user.</summary>
public sealed class Arguments
{
    const int SMALLEST_SIDE = 16, LARGEST_SIDE = 8192;

    /// <summary>The options that every run understands. ./run starts the workbench for any option that is not in this list.</summary>
    static readonly Usage[] common =
    [
        new("[--data DIR]", "where saves and logs go; without it only a player's game is kept"),
        new("[--size WxH]", "window size"),
        new("[--seed N]", "the same play every time"),
        new("[--headless]", "no window, no sound, as fast as it can"),
        new("[--quick]", "with a window, as fast as it can: draws only what a picture is taken of"),
        new("[--verbose]", "prints remarks too, not only warnings and errors"),
        new("[--config KEY=VALUE]...", "sets a value of the configuration, whatever the assets say"),
    ];

    readonly string[] words;
    readonly ParseResult parsed;

    /// <param name="usages">The options that are understood besides those of every run.</param>
    public Arguments(string[] words, params IEnumerable<Usage> usages)
    {
        this.words = words;
        var command = new Command("Tessaly");
        foreach (var option in usages.Concat(common).SelectMany(usage => usage.MakeOptions()).DistinctBy(option => option.Name))
            command.Options.Add(option);
        parsed = command.Parse([.. WithoutSwitches(words)], new() { ResponseFileTokenReplacer = null, EnablePosixBundling = false });

        // Checked here, since the parser would take the next option for a missing value.
        foreach (var given in parsed.CommandResult.Children.OfType<OptionResult>())
            if (given.Tokens.FirstOrDefault(token => token.Value.Length == 0 || token.Value.StartsWith("--", StringComparison.Ordinal)) is { } wrong)
                throw Wants(given.Option.Name, "a value", wrong.Value);
        if (parsed.UnmatchedTokens is [var unknown, ..]) throw new UsageException($"There is no option '{unknown}' here. --help names them.");
        if (parsed.Errors is [var error, ..]) throw new UsageException(error.Message);
    }

    public static string Help(params IEnumerable<Usage> usages) =>
        $"Tessaly\n{string.Join('\n', common.Concat(usages))}\nA player's saves and logs lie in {new HostOptions().FindPersistentFolder()}";

    public bool Has(string option) => parsed.GetResult(option) is OptionResult { Implicit: false };

    /// <summary>The first value of an option; null when the option was not given.</summary>
    public string? Value(string option) => Values(option).FirstOrDefault();

    /// <summary>The value of an option that names a folder, which may not exist yet.</summary>
    public string? Folder(string option) => File.Exists(Value(option)) ? throw Wants(option, "a folder", Value(option)!) : Value(option);

    /// <summary>The full path of the folder that an option names. The folder is made, so that a wrong name is told before any work.</summary>
    public string MakeFolder(string option) => Directory.CreateDirectory(Folder(option)!).FullName;

    public string[] Values(string option) => [.. parsed.GetResult(option)?.Tokens.Select(token => token.Value) ?? []];

    /// <summary>The value of an option that must be a whole number above zero.</summary>
    public int Count(string option, int otherwise)
    {
        if (Value(option) is not { } text) return otherwise;
        return int.TryParse(text, out var count) && count > 0 ? count : throw Wants(option, "a whole number above zero", text);
    }

    public float Seconds(string option, float otherwise)
    {
        if (Value(option) is not { } text) return otherwise;
        return float.TryParse(text, CultureInfo.InvariantCulture, out var seconds) && float.IsFinite(seconds) && seconds >= 0
            ? seconds : throw Wants(option, "seconds", text);
    }

    /// <summary>Turns the options of every run into settings for the engine.</summary>
    public HostOptions ToHostOptions()
    {
        var options = new HostOptions
        {
            AssetsFolder = Path.Combine(AppContext.BaseDirectory, "Assets"),
            CommandLine = words,
            Headless = Has("--headless"),
            Hurries = Has("--quick"),
            DrawsOnRequest = Has("--quick"),
            Verbose = Has("--verbose"),
            PersistentFolder = Folder("--data") ?? ""
        };
        if (Value("--size") is { } size)
            (options.Width, options.Height) = size.Split('x') is [var across, var down] && Side(across) is { } width && Side(down) is { } height
                ? (width, height) : throw Wants("--size", $"something like 1280x720, each side from {SMALLEST_SIDE} to {LARGEST_SIDE}", size);
        if (Value("--seed") is { } seed)
            options.Seed = uint.TryParse(seed, out var number) ? number : throw Wants("--seed", "a whole number", seed);
        foreach (var pair in Values("--config"))
        {
            if (pair.Split('=', 2) is not [{ Length: > 0 } key, var value]) throw Wants("--config", "KEY=VALUE", pair);
            options.Config[key] = value;
        }
        return options;
    }

    /// <summary>Leaves out switches with one dash, such as "-scouter", and their values: modules read them for themselves.</summary>
    static IEnumerable<string> WithoutSwitches(string[] words)
    {
        var isInSwitch = false;
        foreach (var word in words)
        {
            if (word is ['-', '-', ..]) isInSwitch = false;
            else if (word is ['-', var first, ..] && char.IsLetter(first)) isInSwitch = true;
            if (!isInSwitch) yield return word;
        }
    }

    static int? Side(string text) => int.TryParse(text, out var pixels) && pixels is >= SMALLEST_SIDE and <= LARGEST_SIDE ? pixels : null;

    static UsageException Wants(string option, string what, string given) => new($"{option} wants {what}, not '{given}'");
}
