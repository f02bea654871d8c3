namespace Kelvarn.Backend;

public static class AccountNames
{
    extension(AccountInfo info)
    {
        /// <summary>The kind in the player's language.</summary>
        public string TypeString => Lingrel.Localization.Get(info.AccType switch
        {
            AccountInfo.Type.LOCAL => "ACCOUNT_TYPE_LOCAL",
            AccountInfo.Type.ICLOUD => "ACCOUNT_TYPE_ICLOUD",
            AccountInfo.Type.LOCAL_AND_ICLOUD => "ACCOUNT_TYPE_LOCAL_AND_ICLOUD",
            _ => "ACCOUNT_TYPE_UNKNOWN",
        });
    }
}
