global using Vellicor.Protocol;
