namespace Hexbond.Protocol.Web;

/// <summary>The calls of the web API.</summary>
public enum RouterType : byte
{
    publicConfig = 0,
    checkUserName = 1,
    userRegister = 2,
    userlogin = 3,
    userGuid = 4,
    signIn = 5,
    signInInfo = 6,
    userInfo = 7,
    autoSKill = 8,
}
