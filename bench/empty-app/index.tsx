// The measure of the start-up: the libraries that every screen of the app stands on, and one screen with one word.
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import AsyncStorage from '@react-native-async-storage/async-storage';
import { create as createClient } from 'axios';
import { useEffect, useState } from 'react';
import { AppRegistry, Text, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import Animated, { FadeIn } from 'react-native-reanimated';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import Svg, { Circle } from 'react-native-svg';
import { create } from 'zustand';

const Stack = createNativeStackNavigator();
const Tabs = createBottomTabNavigator();
/**
 * Made without a config, so its defaults hold no baseURL and the storage key in Screen falls back
 * to 'none'.
 */
const client = createClient();
/**
 * startUp.mjs takes this app as ready once the page's text includes 'ready'. With another word
 * here its cold load would wait until the time-out.
 */
const useWord = create(() => ({ word: 'ready' }));

function Screen() {
  const word = useWord((state) => state.word);
  // Holds the word back until the storage read has resolved, so readiness covers a mount, an
  // effect, a read and a second render.
  const [stored, setStored] = useState(false);
  // `void` drops the promise, since an effect may return nothing but a clean-up function. What the
  // read finds doesn't matter: a missing key resolves to null and still shows the word.
  useEffect(
    () => void AsyncStorage.getItem(client.defaults.baseURL ?? 'none').then(() => setStored(true)),
    [],
  );
  return (
    <View>
      <Animated.View entering={FadeIn}>
        <Svg width={20} height={20}>
          <Circle cx={10} cy={10} r={8} />
        </Svg>
      </Animated.View>
      {stored && <Text>{word}</Text>}
    </View>
  );
}

const Home = () => (
  <Tabs.Navigator screenOptions={{ headerShown: false }}>
    <Tabs.Screen name="one" component={Screen} />
  </Tabs.Navigator>
);

const App = () => (
  <SafeAreaProvider>
    <GestureHandlerRootView style={{ flex: 1 }}>
      <NavigationContainer>
        <Stack.Navigator screenOptions={{ headerShown: false }}>
          <Stack.Screen name="Home" component={Home} />
        </Stack.Navigator>
      </NavigationContainer>
    </GestureHandlerRootView>
  </SafeAreaProvider>
);

AppRegistry.registerComponent('empty', () => App);
// The name must equal the registered one, and the page must already have an element with the id
// root.
AppRegistry.runApplication('empty', { rootTag: document.getElementById('root') });
