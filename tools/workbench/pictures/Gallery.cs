/*
 * Leads one Showroom through its screens, saves each as a PNG below "screens", and then lays these
 * files out on numbered contact sheets. The sheets read the saved files, so they come last. A
 * picture that can't be saved ends the run with 1 before any sheet is made.
 */
namespace Workbench;

/// <summary>Draws every screen into a file of its own, and all of them onto sheets with many small pictures.</summary>
[Command("--gallery DIR [--language DE]", "draws all screens onto contact sheets")]
public static class Gallery
{
    public static int Run(Arguments arguments)
    {
        return Draw(Launch.DrawingOptions(arguments), arguments.MakeFolder("--gallery"), Picture.Language(arguments));
    }

    static int Draw(HostOptions options, string folder, LangCode language)
    {
        using var room = new Showroom(options);
        Camera.Main!.Background = new Color32(0xbf, 0xe3, 0xf5);
        List<(string Caption, string File)> pictures = [];
        foreach (var screen in room.Screens)
        {
            var file = Path.Combine(folder, "screens", screen.Name + ".png");
            room.Show(screen, language);
            if (!Picture.Save(room.Host, file)) return 1;
            pictures.Add((screen.Name, file));
        }
        // A sheet holds 16 pictures, so 35 screens give two full sheets and a sheet-03 with 3.
        foreach (var (index, some) in pictures.Chunk(ContactSheet.Capacity).Index())
        {
            var file = Path.Combine(folder, $"sheet-{index + 1:00}.png");
            File.WriteAllBytes(file, ContactSheet.Draw(some, (float)Screen.Width / Screen.Height));
            Console.WriteLine($"{file}: {some[0].Caption} to {some[^1].Caption}");
        }
        return 0;
    }
}
