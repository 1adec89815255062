global using Harborbite.Core;
global using Harborbite.Core.CommonDefine;
