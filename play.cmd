@echo off
rem Builds the game if necessary, and starts it. With --gallery, it starts the gallery, which shows all screens and controls.
setlocal
rem If this is a network folder, pushd gives it a drive letter until popd.
pushd "%~dp0"
rem This command also fails if only an SDK of another version is installed.
dotnet --version >nul 2>nul
if not %errorlevel%==0 (
  echo Please install the .NET 10 SDK: https://dotnet.microsoft.com/download
  goto failed
)
if "%~1"=="--gallery" (
  dotnet run --project tests\Vellicor.Gallery -c Release -- %2 %3 %4 %5 %6
) else (
  if not exist artifacts\bin\Vellicor.Desktop\release\Vellicor.exe echo Building Vellicor for the first time: it fetches up to 250 MB, then takes about half a minute ...
  dotnet build src\Vellicor.Desktop -c Release -v quiet -nologo
)
if not %errorlevel%==0 goto failed
popd
if "%~1"=="--gallery" exit /b
rem The game doesn't search the PATH for .NET. So an SDK that was unpacked and not installed is only found with DOTNET_ROOT.
for %%i in (dotnet.exe) do if exist "%%~dp$PATH:ihost" set "DOTNET_ROOT=%%~dp$PATH:i"
start "" "%~dp0artifacts\bin\Vellicor.Desktop\release\Vellicor.exe" %*
exit /b

:failed
rem Keeps the window open after a double click, so that the player can read the message.
pause
popd
exit /b 1
