using System.Reflection;

namespace Roveru77;

/// <summary>The player's own data while the game runs. It is written to saves in the form of its base class.</summary>
public class UserSaveDataClass : UserSaveDataOrgClass
{
    static readonly FieldInfo[] savedFields = typeof(UserSaveDataOrgClass).GetFields(BindingFlags.Public | BindingFlags.Instance);

    public UserSaveDataClass() => attendanceCount = 0;

    public void IncreaseDataVersion() => dataVer++;

    /// <summary>Copies all values from a save. If the save knows fewer kinds of assets, the amounts of the others stay.</summary>
    public void SetData(UserSaveDataOrgClass data)
    {
        long[] amounts = asset;
        foreach (FieldInfo field in savedFields)
            field.SetValue(this, field.GetValue(data));

        // The loop has also copied the reference to the other object's array. This object keeps an array of its own.
        long[] savedAmounts = data.asset;
        int knownAssetCount = Math.Min(savedAmounts.Length, amounts.Length);
        Array.Copy(savedAmounts, amounts, knownAssetCount);
        asset = amounts;
    }

    public string ToJson() => Json.Write<UserSaveDataOrgClass>(this);
}
