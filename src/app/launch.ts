// First of all: it brings what loads the screens' code.
import 'expo';
import { AppRegistry, LogBox, Platform } from 'react-native';
import { appShell } from '@/platform/appShell';
import { addFonts } from '@/platform/fonts';
import { App } from './App';
import { registerCarrierViews } from './carrierViews';
import { appRegistration } from './registration';

const WARNING_LENGTH = 68;

LogBox.ignoreAllLogs();

// Libraries warn in whole pages; the first words say which one it is.
const warn = console.warn.bind(console);
console.warn = (...values: unknown[]) => {
  const text = values.join(' ');
  if (text.length > WARNING_LENGTH) warn(`${text.slice(0, WARNING_LENGTH)}...`);
  else warn(...values);
};

appShell.keepSplash();
addFonts();
AppRegistry.registerComponent(appRegistration.name, () => App);
registerCarrierViews();
if (Platform.OS === 'web') {
  AppRegistry.runApplication(appRegistration.name, { rootTag: document.getElementById('root') });
}
