import { createContext, use, useEffect, useEffectEvent } from 'react';
import type { MapShell, Press } from './mapShell';
import type { LayerName, Layers } from './page/messages';

export const MapContext = createContext<MapShell | undefined>(undefined);

/** Puts a layer on the map around it for as long as the component is there; `data` is sent when it is another object. */
export function useLayer<Name extends LayerName>(
  name: Name,
  data: Layers[Name] | null,
  onPress?: (press: Press) => void,
) {
  const shell = use(MapContext)!;
  const press = useEffectEvent((pressed: Press) => onPress?.(pressed));
  useEffect(() => shell.show(name, data), [shell, name, data]);
  useEffect(() => shell.onPress(name, (pressed) => press(pressed)), [shell, name]);
  useEffect(() => () => shell.show(name, null), [shell, name]);
}
