package com.velo.app;

import com.getcapacitor.BridgeActivity;

public class MainActivity extends BridgeActivity {}
