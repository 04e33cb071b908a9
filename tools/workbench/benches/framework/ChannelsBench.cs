/*
 * Measures packets that go to an echo cord and back over a loopback socket, and then the processor
 * time of a process with a sleeping cord. The main thread sends and drives frames until all
 * packets have returned or the connection is lost, while the echo answers each packet with a new
 * one of the same size. The echo is stopped and joined before the sleep is measured, so it takes
 * no processor time there. Run returns 1 if packets are missing.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace Workbench;

/// <summary>Measures the talk with other threads: packets that a cord sends back over a socket, and a cord with nothing to do.</summary>
[Bench("channels", "round trips over a socket, and a sleeping cord")]
public static class ChannelsBench
{
    const int ROUND_TRIPS = 10_000, UNDER_WAY = 10, PACKET_SIZE = 100;

    public static int Run(Arguments arguments)
    {
        GameSystem.Initialize();
        var isWhole = MeasureRoundTrips();
        MeasureSleep();
        GameSystem.Cleanup();
        return isWhole ? 0 : 1;
    }

    static bool MeasureRoundTrips()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var client = new TcpClient();
        // Connects before the accept below: the started listener queues the connection, so one
        // thread can do both.
        client.Connect((IPEndPoint)listener.LocalEndpoint);
        var echo = new Echo(listener.AcceptTcpClient()) { SleepInterval = 0 };
        echo.Run("Echo");

        var channel = new TcpChannel();
        int sent = 0, returned = 0;
        channel.Received = _ => returned++;
        channel.Initialize("Bench", client, useHeartBeat: false);
        // Counts all threads, since the echo allocates on another one.
        var bytesBefore = GC.GetTotalAllocatedBytes();
        var running = Stopwatch.StartNew();
        while (returned < ROUND_TRIPS && channel.IsConnected)
        {
            // Keeps at most 10 packets under way: 10 go out at first, and when 3 have returned, 3
            // more follow. The printed time is therefore the total divided by the packets, not the
            // delay of a single one.
            for (; sent < Math.Min(ROUND_TRIPS, returned + UNDER_WAY); sent++) Send(channel);
            KernelBench.RunFrame();
            Thread.Yield();
        }
        BenchLine.Print($"each of {ROUND_TRIPS:N0} round trips", running.Elapsed.TotalMicroseconds / ROUND_TRIPS, "us", goal: null);
        BenchLine.Print("allocated for it", (GC.GetTotalAllocatedBytes() - bytesBefore) / (double)ROUND_TRIPS, "bytes", goal: null);
        BenchLine.Print("the pool afterwards", GameSystem.PacketPool.TotalCount, "packets", goal: 100);
        echo.Stop();
        echo.Join(Timeout.Infinite);
        return returned == ROUND_TRIPS;
    }

    static void MeasureSleep()
    {
        new Cord { Polling = false }.Run("Sleeper");
        // The least of several seconds counts: the whole process is measured, and its compiler works in the background for a while.
        BenchLine.Print("processor time in a second of a sleeping cord", Enumerable.Range(0, BenchLine.Times(3)).Min(_ => BusyMillisecondsOfASecond()), "ms", goal: 5);
    }

    static double BusyMillisecondsOfASecond()
    {
        var before = Environment.CpuUsage.TotalTime;
        // The calling thread sleeps too, so it adds next to nothing to the figure.
        Thread.Sleep(1000);
        return (Environment.CpuUsage.TotalTime - before).TotalMilliseconds;
    }

    static void Send(IChannel channel)
    {
        var packet = GameSystem.PacketPool.Spawn();
        packet.SetLength(PACKET_SIZE);
        channel.Send(packet);
    }

    sealed class Echo(TcpClient client) : Cord
    {
        protected override void OnInitialize()
        {
            var channel = new TcpChannel();
            channel.Received = _ => Send(channel);
            channel.Initialize("Echo", client, useHeartBeat: false);
        }
    }
}
