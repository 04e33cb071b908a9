/*
 * Runs EngineWebRequest against a small HTTP server on the loopback address, which the constructor
 * starts and which answers by path, one call after another. A request becomes done while the host
 * steps, so Wait keeps stepping content.Host until IsDone is set. Tests that must catch a request
 * before that point spin or sleep without stepping. The server counts its calls in callCount,
 * which shows whether a request has left at all.
 */
using System.Diagnostics;
using System.Net;
using System.Text;

namespace Engine.Tests;

public sealed class WebRequestTests : IDisposable
{
    readonly ContentFolder content = new();
    readonly HttpListener server;
    readonly string address;
    readonly string folder = Directory.CreateTempSubdirectory("web").FullName;
    /// <summary>
    /// Raised by the server's loop and read by the test's thread, hence volatile. Serve is the sole
    /// writer, so the increment needs no lock.
    /// </summary>
    volatile int callCount;

    public WebRequestTests()
    {
        // Looks for a free port.
        for (var port = 41000 + Environment.ProcessId % 5000; ; port++)
            try
            {
                // A listener that failed to start can't be used again.
                server = new();
                server.Prefixes.Add(address = $"http://127.0.0.1:{port}/");
                server.Start();
                break;
            }
            catch (HttpListenerException) when (port < 65000) { }
        // Not awaited, because the loop runs until Dispose closes the server.
        _ = Serve();
    }

    public void Dispose()
    {
        // Closing makes the pending GetContextAsync throw; Serve catches that, finds the server no
        // longer listening and ends.
        server.Close();
        content.Dispose();
        Directory.Delete(folder, true);
    }

    [Fact]
    public void Answers_arrive_between_frames()
    {
        using var request = EngineWebRequest.Get(address + "text");
        request.Send();
        // The answer has 200 milliseconds to arrive, but no frame runs meanwhile, so IsDone has to
        // stay false.
        var clock = Stopwatch.StartNew();
        while (clock.ElapsedMilliseconds < 200) Assert.False(request.IsDone);
        Wait(request);
        // Each of the two Korean syllables takes three bytes in UTF-8, hence 6 bytes received.
        Assert.Equal((200, "안녕", 6L, 1f), (request.ResponseCode, request.Text, request.BytesReceived, request.Progress));
        Assert.Equal("Thu, 01 Jan 2026 00:00:00 GMT", request.GetHeader("last-modified"));
        Assert.Null(request.GetHeader("nothing"));
    }

    [Fact]
    public void Nothing_is_sent_before_all_files_are_written()
    {
        using var disk = new ManualResetEventSlim();
        // The callback runs when the frame is added, and queues a write that blocks until the disk
        // is set. The count is therefore checked once before the frame ends and once while its
        // write is still waiting. The limit of five seconds lets the write end even if an
        // assertion fails first.
        WriteQueue.AddAtEndOfFrame(() =>
        {
            Thread.Sleep(150);
            _ = WriteQueue.Add(() => disk.Wait(TimeSpan.FromSeconds(5)));
        });
        using var request = EngineWebRequest.Get(address + "text");
        request.Send();
        Thread.Sleep(150);
        Assert.Equal(0, callCount);
        WriteQueue.AddFrame();
        Thread.Sleep(150);
        Assert.Equal(0, callCount);

        disk.Set();
        Wait(request);
        Assert.Equal(1, callCount);
    }

    [Fact]
    public void Heads_and_forms()
    {
        using var head = EngineWebRequest.Head(address + "text");
        head.Send();
        using var form = EngineWebRequest.PostForm(address + "echo", new Dictionary<string, string> { ["a b"] = "1&2" });
        form.Send();
        Wait(head);
        Wait(form);
        // The server announces the length of the text but leaves out the body for HEAD, so the
        // header says 6 while no bytes arrive.
        Assert.Equal(("6", 0), (head.GetHeader("Content-Length"), head.Bytes.Length));
        Assert.Equal("POST a+b=1%262", form.Text);
    }

    [Fact]
    public void A_file_is_replaced_only_by_a_whole_and_good_one()
    {
        // Neither "new" nor "place" exists yet, so the download has to create both folders.
        var file = Path.Combine(folder, "new/place/file.txt");
        Assert.True(Download("text", file) is { IsHttpError: false, IsNetworkError: false });
        Assert.Equal("안녕", File.ReadAllText(file));

        // The body of an error answer goes to Text, and the file from the first download stays as
        // it was.
        Assert.True(Download("missing", file) is { IsHttpError: true, ResponseCode: 404, Text: "no such thing" });
        Assert.True(Download("half", file) is { IsNetworkError: true, Error.Length: > 0 });
        Assert.Equal("안녕", File.ReadAllText(file));
        // A partly written download must not be left beside the file either.
        Assert.Equal([file], Directory.GetFiles(Path.GetDirectoryName(file)!));
    }

    [Theory]
    [InlineData("file:///etc/hostname")]
    [InlineData("nonsense")]
    [InlineData("http://127.0.0.1:1/")]
    public void What_cannot_be_reached_is_a_network_error(string url)
    {
        // Even an address that can't be parsed must not throw here or in Send; the failure shows
        // in the flags once the request is done.
        using var request = EngineWebRequest.Get(url);
        request.Send();
        Wait(request);
        Assert.True(request is { IsNetworkError: true, IsHttpError: false, ResponseCode: 0, Error.Length: > 0 });
    }

    [Fact]
    public void Silence_and_a_broken_off_request_end()
    {
        using var slow = EngineWebRequest.Get(address + "silence");
        // One second is far below the ten that Wait allows, so the request has to end by its own
        // timeout.
        slow.TimeoutSeconds = 1;
        slow.Send();
        Wait(slow);
        Assert.True(slow.IsNetworkError);

        var broken = EngineWebRequest.Get(address + "silence");
        broken.Send();
        // Disposing has to finish the request at once, with no frame in between.
        broken.Dispose();
        Assert.True(broken is { IsDone: true, IsNetworkError: true });
    }

    EngineWebRequest Download(string name, string file)
    {
        var request = EngineWebRequest.GetToFile(address + name, file);
        request.Send();
        Wait(request);
        return request;
    }

    void Wait(EngineWebRequest request)
    {
        var clock = Stopwatch.StartNew();
        while (!request.IsDone && clock.Elapsed.TotalSeconds < 10) content.Host.Step();
        Assert.True(request.IsDone);
    }

    async Task Serve()
    {
        // The catch is inside the loop, so a client that hangs up early costs one answer and the
        // server goes on with the next call.
        while (server.IsListening)
            try
            {
                var call = await server.GetContextAsync();
                callCount++;
                await Answer(call);
            }
            catch (Exception e) when (e is HttpListenerException or ObjectDisposedException or InvalidOperationException) { }
    }

    static async Task Answer(HttpListenerContext call)
    {
        var answer = call.Response;
        switch (call.Request.Url!.AbsolutePath)
        {
            // Returns without closing the answer, which keeps the client waiting while the server
            // takes further calls.
            case "/silence": return;
            case "/text":
                answer.AddHeader("Last-Modified", "Thu, 01 Jan 2026 00:00:00 GMT");
                await Write("안녕");
                break;
            case "/echo":
                using (var reader = new StreamReader(call.Request.InputStream)) await Write($"{call.Request.HttpMethod} {await reader.ReadToEndAsync()}");
                break;
            case "/half":
                // Announces 100 bytes, sends 50 and cuts the connection, so the client can tell
                // that the body is incomplete.
                answer.ContentLength64 = 100;
                await answer.OutputStream.WriteAsync(new byte[50]);
                await answer.OutputStream.FlushAsync();
                answer.Abort();
                return;
            default:
                answer.StatusCode = 404;
                await Write("no such thing");
                break;
        }
        answer.Close();

        async Task Write(string text)
        {
            var bytes = Encoding.UTF8.GetBytes(text);
            answer.ContentLength64 = bytes.Length;
            if (call.Request.HttpMethod != "HEAD") await answer.OutputStream.WriteAsync(bytes);
        }
    }
}
