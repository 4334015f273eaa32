@echo off
rem Starts the game. --gallery shows its screens and parts instead.
if "%~1"=="--gallery" (
  dotnet run --project "%~dp0tests\Vellicor.Gallery" -c Release -- %2 %3 %4 %5 %6
) else (
  dotnet build "%~dp0src\Vellicor.Desktop" -c Release -v quiet -nologo && start "" "%~dp0artifacts\bin\Vellicor.Desktop\release\Vellicor.exe" %*
)
