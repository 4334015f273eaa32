namespace Vellicor.Protocol;

/// <summary>The languages of the texts, in the order of the text table's columns.</summary>
public enum eSupportLanguage
{
    English = 0,
    Korean = 1,
    Japanese = 2,
    ChineseSimplified = 3,
    German = 4,
    Russian = 5,
    Portuguese = 6,
    Polish = 7,
    Spanish = 8,
    French = 9,
    Italian = 10,
    Indonesian = 11,
    Thai = 12,
    Danish = 13,
    Swedish = 14,
    Norwegian = 15,
    Dutch = 16,
    Vietnamese = 17,
    Turkish = 18,
    Max = 19,
}
