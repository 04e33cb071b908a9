namespace Varnok;

/// <summary>How an account logged in to the publisher's platform.</summary>
public enum QoLoginType { NotLogined = -1, Default = 0, FaceBook = 101, Twitter = 102, GooglePlus = 103, Apple = 110, Guest = 9999 }

/// <summary>Social networks that an account can be linked to.</summary>
public enum QoSnsType { FaceBook = 101, Twitter = 102 }
