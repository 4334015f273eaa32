@echo off
rem Starts the game. --gallery shows its screens and parts instead.
setlocal
rem A network folder gets a letter of its own, until popd.
pushd "%~dp0"
rem It fails, too, where there is only another SDK.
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
rem An SDK that was only unpacked is on the path, and nowhere else where the game looks.
for %%i in (dotnet.exe) do if exist "%%~dp$PATH:ihost" set "DOTNET_ROOT=%%~dp$PATH:i"
start "" "%~dp0artifacts\bin\Vellicor.Desktop\release\Vellicor.exe" %*
exit /b

:failed
rem After a double click the window closes with all that it says.
pause
popd
exit /b 1
