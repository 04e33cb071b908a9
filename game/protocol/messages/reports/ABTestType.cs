namespace Varnok.Protocol;

/// <summary>The group of players that sees one variant of something.</summary>
public enum ABTestType { A, B, C }
