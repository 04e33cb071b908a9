/*
 * Prints a block of JSON for one skin, to be put into the body's skeleton file by hand; it writes
 * to no file. Run goes through the slots of the skeleton in their order, looks in the skin's
 * folder for a drawing named after each, and passes over slots without one. BoxOf turns a
 * drawing's viewBox into units of the skeleton. Paths begin with content/, so the command must run
 * from the folder that contains it.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;

namespace Workbench;

/// <summary>Writes the entry of a new piece of clothing for its skeleton file, so that nobody has to work out where each drawing lies.</summary>
[Command("--skin BODY/SKIN", "prints the lines for the skeleton file of clothes drawn in that folder of Character/Parts, such as Female/Jacket/F07")]
static partial class SkinEntry
{
    public static int Run(Arguments arguments)
    {
        // Splits at the first slash only: "Female/Jacket/F07" gives the body "Female" and the skin
        // "Jacket/F07".
        if (arguments.Value("--skin")!.Split('/', count: 2) is not [var body, var skin] || !File.Exists($"content/Character/{body}.json"))
            throw new UsageException("--skin wants a body and one of its skins, such as Female/Jacket/F07");
        var skeleton = JObject.Parse(File.ReadAllText($"content/Character/{body}.json"));
        var folder = $"Character/Parts/{body}/{skin}";
        var lines = new List<string>();
        foreach (var slot in skeleton["slots"]!.Select(slot => (string)slot["name"]!))
        {
            // File names avoid spaces and brackets: the slot "Arm (left)" looks for
            // "Arm_left.svg".
            var image = $"{folder}/{slot.Replace(" (", "_").Replace(")", "")}";
            if (!File.Exists($"content/{image}.svg")) continue;
            var box = string.Join(", ", BoxOf($"content/{image}.svg", skeleton));
            lines.Add($$$"""   "{{{slot}}}": {"{{{slot}}}": {"image": "{{{image}}}", "box": [{{{box}}}]}}""");
        }
        if (lines.Count == 0) throw new UsageException($"No drawing in content/{folder} is named like a slot");
        Console.WriteLine($"  \"{skin}\": {{\n{string.Join(",\n", lines)}\n  }},");
        return 0;
    }

    /// <summary>Left, bottom, width and height in units, from the piece that the drawing shows of the page.</summary>
    static IEnumerable<string> BoxOf(string drawing, JObject skeleton)
    {
        if (ViewBox().Match(File.ReadAllText(drawing)) is not { Success: true } match) throw new UsageException($"{drawing} has no viewBox");
        var view = match.Groups[1].Value.Split(' ').Select(number => double.Parse(number, CultureInfo.InvariantCulture)).ToArray();
        var (page, unit) = (skeleton["page"]!, (double)skeleton["pixelsPerUnit"]!);
        // In a viewBox y grows downwards, but the box wants its bottom edge measured upwards from
        // the origin. With an origin of 20, 500 and a viewBox of "10 100 50 200", left is 10 - 20
        // = -10 and bottom is 500 - 100 - 200 = 200; at 100 pixels per unit this gives -0.1, 2,
        // 0.5, 2.
        double[] box = [view[0] - (double)page["originX"]!, (double)page["originY"]! - view[1] - view[3], view[2], view[3]];
        // The invariant culture keeps a point in decimals; a comma would break one number into two
        // in the JSON.
        return box.Select(length => Math.Round(length / unit, digits: 4).ToString(CultureInfo.InvariantCulture));
    }

    [GeneratedRegex("viewBox=\"([^\"]*)\"")]
    private static partial Regex ViewBox();
}
