/*
 * Follows one changed value through SaveValues.Saves. Before a save it is reported with its value
 * in memory, 2, and the one in the file, 1; after Save the answer is 'waiting', and 'written' once
 * the game has run on.
 */
namespace Tessaly.Tests;

public sealed class SaveValuesTests : IDisposable
{
    readonly RunningGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_change_that_nobody_saves_is_told()
    {
        game.StartUp();
        game.Until(() => SaveValues.Saves() == "written", "the saves of the start");
        BasicStorage.RepeatStageCurrent++;
        Assert.Contains("Storage.json, Body.RepeatStageCurrent: 2, in the file 1", SaveValues.Saves());
        StorageModule.Save<BasicStorage>();
        Assert.Equal("waiting", SaveValues.Saves());
        game.Until(() => SaveValues.Saves() == "written", "the save");
    }
}
