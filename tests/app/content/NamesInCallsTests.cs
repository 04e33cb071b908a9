/*
 * Runs the check for misspelt names over the game's assemblies and this one, and compares what it
 * finds in the class Misspelt with a fixed list. That class mixes right and wrong names and passes
 * them directly, through conditions, joined texts, a property and a loop. The host must be running
 * and the tables loaded before the check starts.
 */
using System.Collections;

namespace Tessaly.Tests;

/// <summary>Tests that a misspelt name is found in every kind of call that passes one to a marked parameter.</summary>
public sealed class NamesInCallsTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("names").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void Only_names_that_are_missing_are_listed()
    {
        var options = new HostOptions { Headless = true, AssetsFolder = ContentTests.Assets, PersistentFolder = folder };
        options.Assemblies.AddRange(Game.Assemblies);
        using var host = new EngineHost(options);
        GameDB.Reload();
        // Keeps only problems located in this source file, so renaming the file would empty the
        // list. Of each problem, the part after "there is no " remains.
        var missing =
            from problem in NamesInCalls.FindMissing([.. Game.Assemblies, typeof(Misspelt).Assembly])
            where problem.Contains("NamesInCallsTests.cs(")
            select problem.Split("there is no ")[1];
        // Sorted by character codes, so the order does not depend on the culture and capitals come
        // first. A star stands for a part that is known only when the code runs.
        Assert.Equal("""
            Sprite Tile/Color_Plaid
            playlist TitelBgm
            sound ButtonClack
            sound PopupOpne
            sound Vox_*_Wau
            template FX/Template/Fx_nothing
            template UI/NoDialog
            text btn_nope
            text btn_yep
            text dialog_enterCuopon
            text label_laoding_*
            """, string.Join("\n", missing.Order(StringComparer.Ordinal)));
    }

    /// <summary>Calls with misspelt names, which the check reads but nothing runs.</summary>
    sealed class Misspelt : Dialog
    {
        /// <summary>
        /// Reported as a missing template although no call passes it.
        /// </summary>
        public override string TemplateName => "UI/NoDialog";

        public void Calls(bool either, int number)
        {
            I18N.GetText("dialog_enterCuopon");
            // Spelt correctly, so it must not appear in the list.
            I18N.GetText("dialog_enterCoupon");
            // Both branches are checked, and only "btn_nope" is missing. The second argument is no
            // name to look up and must be left alone.
            I18N.GetFormatText(either ? "btn_nope" : "btn_no", "no name");
            I18N.GetText($"label_laoding_{number}");
            I18N.GetText("label_loading_" + number);
            SoundModule.PlaySound("ButtonClack");
            SoundModule.PlayBGM("TitelBgm");
            // Listed as "Vox_*_Wau", the name of the sound that the voice would need, and not as
            // the text passed here.
            StageDirectorModule.PlayVoice("Wau");
            FXPlayer.PlayOneShot("FX/Template/Fx_nothing", Vector3.Zero, time: 1, "2DRoot");
            Resources.Load<Sprite>("Tile/Color_Plaid");
            // Asking first whether the sprite exists excuses the load that follows, so neither use
            // of this name is listed.
            if (Resources.Exists("Tile/Maybe", typeof(Sprite))) Resources.Load<Sprite>("Tile/Maybe");
            PopupOpenSound = "PopupOpne";
        }

        public static IEnumerator Later()
        {
            // The names reach GetText only through the array and the loop variable, inside an
            // iterator; still only "btn_yep" may be listed.
            string[] answers = ["btn_yes", "btn_yep"];
            yield return null;
            foreach (var answer in answers) I18N.GetText(answer);
        }
    }
}
