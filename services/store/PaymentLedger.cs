using System.Security.Cryptography;
using System.Text;
using Engine;
using Newtonsoft.Json;

namespace Services;

/// <summary>
/// The store's record of what is paid and not yet granted. Each payment is a file of its own, written in one step, so the store and a
/// server may use it at the same time from any thread or process.
/// </summary>
public sealed class PaymentLedger(string dataFolder)
{
    const int STAMP_DIGITS = 32;

    readonly string folder = Path.Combine(dataFolder, "Store");

    /// <param name="Stamp">Whoever shows it to the server gets the goods.</param>
    public sealed record Payment(string ProductId, string Stamp);

    /// <summary>Writes down a payment, which is on the disk when this returns.</summary>
    public Payment Add(string productId)
    {
        var payment = new Payment(productId, RandomNumberGenerator.GetHexString(STAMP_DIGITS, lowercase: true));
        SafeFile.Write(PathOf(payment.Stamp), Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(payment)), isSecret: true);
        return payment;
    }

    /// <summary>A file that holds no payment is set aside.</summary>
    public List<Payment> All()
    {
        List<Payment> payments = [];
        if (!Directory.Exists(folder)) return payments;
        foreach (var path in Directory.GetFiles(folder, "*.json").OrderBy(File.GetLastWriteTimeUtc))
        {
            if (Read(path) is { } payment) payments.Add(payment);
            else if (File.Exists(path)) SafeFile.SetAside(path, "It holds no payment.");
        }
        return payments;
    }

    public Payment? Find(string stamp) => Read(PathOf(stamp));

    /// <summary>Crosses out a payment, since the server has granted it.</summary>
    public void Consume(string stamp)
    {
        if (File.Exists(PathOf(stamp))) File.Delete(PathOf(stamp));
    }

    /// <summary>By its hash: a stamp comes from the client, and must not choose a path.</summary>
    string PathOf(string stamp) => Path.Combine(folder, Convert.ToHexString(AccountRows.Hash(stamp)) + ".json");

    Payment? Read(string path)
    {
        try
        {
            var payment = JsonConvert.DeserializeObject<Payment>(File.ReadAllText(path));
            return payment is { ProductId: not null, Stamp: not null } && PathOf(payment.Stamp) == path ? payment : null;
        }
        catch (Exception problem) when (problem is JsonException or FileNotFoundException or DirectoryNotFoundException)
        {
            return null;
        }
    }
}
