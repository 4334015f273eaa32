using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Microsoft.Build.Framework;
using Microsoft.Build.Utilities;

/// <summary>
/// Runs while the game is published, and writes the licences of all packages in it to one file. Most bring theirs. Where one only names it, its text
/// lies here under that name; what one leaves out lies here under its own. What has no licence can't be published.
/// </summary>
public sealed class GatherLicences : Task
{
    const string Line = "\n\n\n================================================================================\n";

    [Required] public ITaskItem[] Files { get; set; }
    [Required] public ITaskItem[] RuntimePacks { get; set; }
    [Required] public string Texts { get; set; }
    [Required] public string Output { get; set; }

    public override bool Execute()
    {
        // Our own files come out of no package.
        var folders = Files.Where(file => file.GetMetadata("PathInPackage") != "")
            .Select(file => (Package: Name(file), Folder: file.ItemSpec.Substring(0, file.ItemSpec.Length - file.GetMetadata("PathInPackage").Length)))
            .Concat(RuntimePacks.Select(pack => (Package: Name(pack), Folder: pack.GetMetadata("PackageDirectory"))))
            .Distinct().OrderBy(entry => entry.Package, StringComparer.OrdinalIgnoreCase).ToArray();
        var texts = folders.SelectMany(entry => Read(entry.Package, entry.Folder).Select(text => (entry.Package, Text: text.Replace("\r", "").Trim())))
            .GroupBy(entry => entry.Text, entry => entry.Package);
        File.WriteAllText(Output, "Vellicor comes with these libraries. Their licences follow.\n\n" + string.Join("\n", folders.Select(entry => entry.Package))
            + string.Concat(texts.Select(text => Line + string.Join("\n", text) + "\n\n" + text.Key)) + "\n");
        return !Log.HasLoggedErrors;
    }

    static string Name(ITaskItem item) => item.GetMetadata("NuGetPackageId") + " " + item.GetMetadata("NuGetPackageVersion");

    IEnumerable<string> Read(string package, string folder)
    {
        string[] licences = Find(folder, "^(licen[cs]e|copying)");
        if (licences.Length == 0)
            yield return ReadNamed(package, folder);
        string leftOut = Path.Combine(Texts, package.Split(' ')[0] + ".txt");
        foreach (string file in licences.Concat(Find(folder, "notice|third.?party")).Concat(File.Exists(leftOut) ? [leftOut] : []))
            yield return File.ReadAllText(file);
    }

    /// <summary>The text of the licence that the package names, behind the line that says whose work it is.</summary>
    string ReadNamed(string package, string folder)
    {
        XElement about = XElement.Load(Directory.GetFiles(folder, "*.nuspec").Single()).Elements().First();
        string Say(string name) => about.Elements().FirstOrDefault(element => element.Name.LocalName == name)?.Value;
        string text = Path.Combine(Texts, Say("license") + ".txt");
        if (File.Exists(text))
            return (Say("copyright") ?? Say("authors")) + "\n\n" + File.ReadAllText(text);
        Log.LogError($"{package} brings no licence. It names {Say("license") ?? Say("licenseUrl") ?? "none"}: its text belongs in {text}.");
        return "";
    }

    static string[] Find(string folder, string name) =>
        Directory.GetFiles(folder).Where(file => Regex.IsMatch(Path.GetFileName(file), name, RegexOptions.IgnoreCase)).ToArray();
}
