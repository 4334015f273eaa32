@rem Starts the game: what ./play does elsewhere.
@dotnet build "%~dp0src\Vellicor.Desktop" -c Release -v quiet -nologo && start "" "%~dp0artifacts\bin\Vellicor.Desktop\release\Vellicor.exe" %*
