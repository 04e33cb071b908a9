/*
 * Starts several hosts on one temporary folder to check that the device id is kept there and
 * replaced if its file is damaged.
 */
namespace Engine.Tests.Loop;

public class DeviceTests
{
    [Fact]
    public void The_device_id_stays_from_start_to_start()
    {
        var folder = Directory.CreateTempSubdirectory("device").FullName;
        var first = ReadId();
        Assert.Equal(32, first.Length);
        Assert.Equal(first, ReadId());
        // Four characters can't be a whole id.
        File.WriteAllText(Path.Combine(folder, "device"), "torn");
        Assert.Equal(32, ReadId().Length);
        Directory.Delete(folder, true);

        string ReadId()
        {
            using var host = new EngineHost(new() { Headless = true, PersistentFolder = folder });
            return Device.UniqueId;
        }
    }
}
