namespace Varnok.Protocol;

/// <summary>The kinds of mail, which tell who wrote it and why.</summary>
public enum MailType { Normal, HeartAsking, Heart, SystemMail, GMMail }
