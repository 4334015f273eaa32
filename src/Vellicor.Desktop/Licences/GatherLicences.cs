using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Microsoft.Build.Framework;
using Microsoft.Build.Utilities;

/// <summary>
/// A build task that runs while the game is published. It writes the licences of all packages that the program contains to one file, and fails if a
/// package has none. Most packages contain the text of their licence. If one only names it, this folder must contain the text under the name of the
/// licence. Texts that a package has left out lie here under the name of the package.
/// </summary>
public sealed class GatherLicences : Task
{
    const string Separator = "\n\n\n================================================================================\n";

    /// <summary>All files of the published game. They show which packages the game contains.</summary>
    [Required] public ITaskItem[] Files { get; set; }

    /// <summary>The packages of .NET itself, including some that the published game may not contain.</summary>
    [Required] public ITaskItem[] RuntimePacks { get; set; }

    /// <summary>The folder with the licence texts of packages that don't contain their licence themselves.</summary>
    [Required] public string FolderOfMissingTexts { get; set; }

    /// <summary>The path of the text file into which this task writes all licences.</summary>
    [Required] public string Output { get; set; }

    public override bool Execute()
    {
        (string Name, string Folder)[] packages = FindPackages();

        // Groups the packages by the text of their licence, because many have the same one, which is written only once.
        var packagesByLicence =
            from package in packages
            from text in ReadLicences(package.Name, package.Folder)
            group package.Name by text.Replace("\r", "").Trim();

        string packageList = string.Join("\n", packages.Select(package => package.Name));
        IEnumerable<string> sections =
            from packagesWithLicence in packagesByLicence
            let licenceText = packagesWithLicence.Key
            select Separator + string.Join("\n", packagesWithLicence) + "\n\n" + licenceText;
        File.WriteAllText(Output, "Vellicor comes with these libraries. Their licences follow.\n\n" + packageList + string.Concat(sections) + "\n");
        return !Log.HasLoggedErrors;
    }

    /// <summary>Finds the packages from which the published files come. The game's own files come from none.</summary>
    (string Name, string Folder)[] FindPackages()
    {
        var packages = new HashSet<(string Name, string Folder)>();
        foreach (ITaskItem file in Files)
        {
            string pathInPackage = file.GetMetadata("PathInPackage");
            if (pathInPackage == "")
                continue;
            string folder = file.ItemSpec.Substring(0, file.ItemSpec.Length - pathInPackage.Length);
            packages.Add((GetPackageName(file), folder));
        }
        foreach (ITaskItem runtimePack in RuntimePacks)
        {
            string folder = runtimePack.GetMetadata("PackageDirectory");
            bool isPublished = folder != "" && Files.Any(file => file.ItemSpec.StartsWith(folder));
            if (isPublished)
                packages.Add((GetPackageName(runtimePack), folder));
        }
        return packages.OrderBy(package => package.Name, StringComparer.OrdinalIgnoreCase).ToArray();
    }

    static string GetPackageName(ITaskItem item) => item.GetMetadata("NuGetPackageId") + " " + item.GetMetadata("NuGetPackageVersion");

    IEnumerable<string> ReadLicences(string package, string folder)
    {
        string[] licences = FindFiles(folder, "^(licen[cs]e|copying)");
        if (licences.Length == 0)
            yield return ReadNamedLicence(package, folder);

        string[] notices = FindFiles(folder, "notice|third.?party");
        foreach (string file in licences.Concat(notices))
            yield return File.ReadAllText(file);

        string nameWithoutVersion = package.Split(' ')[0];
        string textMissingInPackage = Path.Combine(FolderOfMissingTexts, nameWithoutVersion + ".txt");
        if (File.Exists(textMissingInPackage))
            yield return File.ReadAllText(textMissingInPackage);
    }

    /// <summary>Returns the text of a licence that a package names but doesn't contain. The first line tells who has written the package.</summary>
    string ReadNamedLicence(string package, string folder)
    {
        string descriptionFile = Directory.GetFiles(folder, "*.nuspec").Single();
        XElement metadata = XElement.Load(descriptionFile).Elements().First(element => element.Name.LocalName == "metadata");
        string GetValue(string name) => metadata.Elements().FirstOrDefault(element => element.Name.LocalName == name)?.Value;

        string licenceName = GetValue("license");
        if (licenceName == null)
        {
            Log.LogError($"{package} brings no licence and names none, only this address: {GetValue("licenseUrl") ?? "none"}.");
            return "";
        }

        string licenceFile = Path.Combine(FolderOfMissingTexts, licenceName + ".txt");
        if (File.Exists(licenceFile))
            return (GetValue("copyright") ?? GetValue("authors")) + "\n\n" + File.ReadAllText(licenceFile);
        Log.LogError($"{package} brings no licence. It names {licenceName}: its text belongs in {licenceFile}.");
        return "";
    }

    static string[] FindFiles(string folder, string namePattern) =>
        Directory.GetFiles(folder).Where(file => Regex.IsMatch(Path.GetFileName(file), namePattern, RegexOptions.IgnoreCase)).ToArray();
}
