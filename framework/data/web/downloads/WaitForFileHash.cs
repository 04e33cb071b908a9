using System.Security.Cryptography;

namespace Quorin;

/// <summary>Waits until a worker thread has computed the hash of a file.</summary>
sealed class WaitForFileHash : WaitForEnumerator
{
    public WaitForFileHash(string file)
    {
        var pace = Time.RealPace();
        Task.Run(() =>
        {
            var hash = WebCache.TryRead(file) is { } bytes ? MD5.HashData(bytes).ToHexString() : null;
            Application.Post(() =>
            {
                pace.Dispose();
                Hash = hash;
                Finished = true;
            });
        });
    }

    /// <summary>The MD5 hash in capital hexadecimal digits; null when the file can't be read.</summary>
    public string? Hash { get; private set; }
}
