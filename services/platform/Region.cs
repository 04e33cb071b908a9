using Varnok;

namespace Services;

/// <summary>The player's country and language, as far as the machine's locale tells them.</summary>
public readonly record struct Region(QoCountry Country, string CountryCode, QoLocale Locale)
{
    /// <summary>The two-letter codes of all <see cref="QoCountry"/> values, in the order of their numbers.</summary>
    const string COUNTRY_CODES =
        "AFALAQDZASADAOAGAZARAUATBSBHBDAMBBBEBMBTBOBABWBVBRBZIOSBVGBNBGMMBIBYKHCMCACVKYCFLKTDCLCNTWCXCCCOKMYTCGCDCKCRHRCUCYCZBJDKDMDOEC" +
        "SVGQETEREEFOFKGSFJFIAXFRGFPFTFDJGAGEGMPSDEGHGIKIGRGLGDGPGUGTGNGYHTHMVAHNHKHUISINIDIRIQIEILITCIJMJPKZJOKEKPKRKWKGLALBLSLVLRLYLI" +
        "LTLUMOMGMWMYMVMLMTMQMRMUMXMCMNMDMEMSMAMZOMNANRNPNLCWAWSXBQNCVUNZNINENGNUNFNOMPUMFMMHPWPKPAPGPYPEPHPNPLPTGWTLPRQARERORURWBLSHKN" +
        "AILCMFPMVCSMSTSASNRSSCSLSGSKVNSISOZAZWESSSSDEHSRSJSZSECHSYTJTHTGTKTOTTAETNTRTMTCTVUGUAMKEGGBGGJEIMTZUSVIBFUYUZVEWFWSYEZM";

    public static Region OfMachine =>
        Of(Environment.GetEnvironmentVariable("LC_ALL") is { Length: > 0 } all ? all : Environment.GetEnvironmentVariable("LANG") ?? "");

    /// <param name="locale">A locale such as "de_AT.UTF-8".</param>
    public static Region Of(string locale)
    {
        var name = locale.Split('.', '@')[0].ToUpperInvariant();
        var code = name.Split('_') is [_, var second] ? second : "";
        var index = COUNTRY_CODES.Chunk(2).ToList().FindIndex(letters => code.SequenceEqual(letters));
        if (index < 0) return new(QoCountry.ETC, "", QoLocale.ETC);
        return new(Enum.GetValues<QoCountry>()[index], code, Enum.TryParse<QoLocale>(name, out var known) ? known : QoLocale.ETC);
    }
}
