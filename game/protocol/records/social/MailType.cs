namespace Varnok.Protocol;

/// <summary>Who wrote a mail, and why.</summary>
public enum MailType { Normal, HeartAsking, Heart, SystemMail, GMMail }
