@echo off
rem Starts the game. --gallery shows its screens and parts instead.
pushd "%~dp0"
rem It fails, too, where there is only another SDK.
dotnet --version >nul 2>nul
if not %errorlevel%==0 (
  echo Please install the .NET 10 SDK: https://dotnet.microsoft.com/download
  pause
  exit /b 1
)
if "%~1"=="--gallery" (
  dotnet run --project tests\Vellicor.Gallery -c Release -- %2 %3 %4 %5 %6
) else (
  if not exist artifacts\bin\Vellicor.Desktop\release\Vellicor.exe echo Building Vellicor for the first time: it fetches up to 250 MB, then takes about half a minute ...
  dotnet build src\Vellicor.Desktop -c Release -v quiet -nologo && start "" artifacts\bin\Vellicor.Desktop\release\Vellicor.exe %*
)
