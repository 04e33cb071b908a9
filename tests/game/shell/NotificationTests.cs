/*
 * Shows messages one after another and checks at chosen moments which text is on screen, with an
 * empty string when the canvas is inactive.
 */
namespace Varnok.Tests;

public sealed class NotificationTests : RunningShell
{
    public NotificationTests() : base(("Scenes/Shell", """
        <Scene><Node name="UIRoot" rect="true"><Canvas/>
          <Node name="NotificationCanvas"><Node name="NotificationBox" size="400 60" anchor="0.5 1" pivot="0.5 1" pos="0 -16"/><Node name="RaycastTarget"/><Node name="MessageText"><Text/></Node></Node>
        </Node></Scene>
        """)) => Register<NotificationModule>();

    static string Shown => TransformEx.Find("UIRoot/NotificationCanvas") is { Node.ActiveSelf: true } canvas ? canvas.FindChildByName<Text>("MessageText")!.Value : "";

    /// <summary>Sliding takes 0.2 seconds each way.</summary>
    [Fact]
    public void The_first_of_two_makes_room_for_the_second()
    {
        NotificationModule.ShowMessage("one", 4, false);
        NotificationModule.ShowMessage("two", 4, false);
        // A waiting message cuts the first one short: it leaves after about 2.4 seconds, not 4.4.
        // With none waiting, "two" gets its full 4 seconds plus both slides and ends near 6.8.
        Seconds(2.3f);
        Assert.Equal("one", Shown);
        Seconds(0.2f);
        Assert.Equal("two", Shown);
        Seconds(4.2f);
        Assert.Equal("two", Shown);
        Seconds(0.4f);
        Assert.Equal("", Shown);

        NotificationModule.ShowMessage("three", 4, false);
        Seconds(1);
        // With true as the last argument the message does not wait its turn: "three" is pushed out
        // after one second.
        NotificationModule.ShowMessage("four", 4, true);
        Seconds(0.3f);
        Assert.Equal("four", Shown);
    }
}
