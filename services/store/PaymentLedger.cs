using System.Security.Cryptography;
using System.Text;
using Engine;
using Newtonsoft.Json;

namespace Services;

/// <summary>
/// The store's record of payments whose goods are not yet granted. Each is a file of its own, written in one step, so that the store and a
/// server may use the record at the same time, from any thread or process.
/// </summary>
public sealed class PaymentLedger(string dataFolder)
{
    const int STAMP_DIGITS = 32;

    readonly string folder = Path.Combine(dataFolder, "Store");

    /// <param name="Stamp">The receipt: whoever shows it to the server gets the goods.</param>
    public sealed record Payment(string ProductId, string Stamp);

    /// <summary>Records a payment; it is on the disk when this returns.</summary>
    public Payment Add(string productId)
    {
        var payment = new Payment(productId, RandomNumberGenerator.GetHexString(STAMP_DIGITS, lowercase: true));
        SafeFile.Write(PathOf(payment.Stamp), Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(payment)), isSecret: true);
        return payment;
    }

    /// <summary>Lists all payments. A file that holds none is set aside.</summary>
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

    /// <summary>Removes a payment whose goods the server has granted.</summary>
    public void Consume(string stamp)
    {
        if (File.Exists(PathOf(stamp))) File.Delete(PathOf(stamp));
    }

    /// <summary>The file of a payment. Its name is a hash of the stamp, which comes from the client and must not choose a path.</summary>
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
