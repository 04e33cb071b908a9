using Varnok;

namespace Tessaly.Tests;

/// <summary>Tests a dialog whose template has two placeholders for the same character.</summary>
public sealed class CharacterDialogTests() : RunningCharacters(("UI/Twins.xml", """
    <Use template="UI/BasicDialog" name="Twins">
      <Node name="Picture" size="400 300">
        <Node name="character|ziriz" size="100 100"/>
        <Node name="character|ziriz" size="100 100"><Node name="animation|Walk|10"/></Node>
      </Node>
    </Use>
    """))
{
    static int Characters => Quorin.EntitySystem.Count<CompositeRigCharacter>();

    static CharacterReplaceTemplateDialog Show() =>
        CharacterReplaceTemplateDialog.Show("Twice", "OK", "UI/Twins", "Picture", DialogOptions.AutoClose | DialogOptions.NoBackground);

    /// <summary>The first dialog has replaced its placeholders by characters, which the second must not get.</summary>
    [Fact]
    public void A_dialog_right_after_another_has_characters_of_its_own()
    {
        var first = Show();
        Seconds(1);
        Assert.Equal(2, Characters);

        first.Close();
        Seconds(0.6f);
        first.Cleanup();
        var second = Show();
        Seconds(1);
        Assert.Equal((true, 2), (second.IsOpened, Characters));

        second.Close();
        Seconds(2);
        Assert.Equal(0, Characters);
        Assert.Empty(Problems);
    }
}
