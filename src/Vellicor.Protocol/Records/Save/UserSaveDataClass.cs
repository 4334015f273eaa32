using System.Reflection;

namespace Roveru77;

/// <summary>The player's own data while the game runs. It is written to saves in the form of its base class.</summary>
public class UserSaveDataClass : UserSaveDataOrgClass
{
    /// <summary>All fields of a save, apart from the array with the amounts of assets.</summary>
    static readonly FieldInfo[] fieldsWithoutAssets =
        [.. typeof(UserSaveDataOrgClass).GetFields(BindingFlags.Public | BindingFlags.Instance).Where(field => field.Name != nameof(asset))];

    public UserSaveDataClass() => attendanceCount = 0;

    public void IncreaseDataVersion() => dataVer++;

    /// <summary>Copies all values from a save. If the save knows fewer kinds of assets, the amounts of the others stay.</summary>
    public void SetData(UserSaveDataOrgClass data)
    {
        foreach (FieldInfo field in fieldsWithoutAssets)
            field.SetValue(this, field.GetValue(data));

        int knownAssetCount = Math.Min(data.asset.Length, asset.Length);
        Array.Copy(data.asset, asset, knownAssetCount);
    }

    public string ToJson() => Json.Write<UserSaveDataOrgClass>(this);
}
