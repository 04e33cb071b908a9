/*
 * Checks how texts of the form "kind/colours" become colour overrides, and which one holds when
 * several meet.
 */
namespace Varnok.Tests;

public class CharacterOverrideTests
{
    /// <summary>
    /// Case and outer spaces don't matter, but a missing colour, an unknown kind or a short code
    /// such as #123 gives null.
    /// </summary>
    [Theory]
    [InlineData(" bodycolor/#ffddcc,#ee9988 ", OverrideType.BodyColor)]
    [InlineData("FootColor/#102030", OverrideType.FootColor)]
    [InlineData("JacketColor/", null)]
    [InlineData("JacketColor", null)]
    [InlineData("Slots/#102030", null)]
    [InlineData("HatColor/#102030", null)]
    [InlineData("PantsColor/#123", null)]
    public void Clothes_say_what_they_recolour(string text, OverrideType? expected) => Assert.Equal(expected, CharacterOverride.Parse(text)?.OverrideType);

    [Fact]
    public void The_later_of_two_colours_for_the_same_thing_holds()
    {
        var overrides = new EnumDictionary<OverrideType, CharacterOverride>();
        // The unreadable entry is skipped, and blue replaces red under the same key.
        overrides.ParseAndAdd(["JacketColor/#ff0000", "nonsense", "JacketColor/#0000ff"]);
        var jacket = Assert.IsType<JacketColorOverride>(Assert.Single(overrides).Value);
        Assert.Equal([Color.Blue], jacket.Colors);
    }
}
