using System.Security.Cryptography;

namespace Quorin;

/// <summary>Waits while a worker reads a file and sums it up.</summary>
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

    /// <summary>MD5, in capital hexadecimal digits; null for a file that cannot be read.</summary>
    public string? Hash { get; private set; }
}
