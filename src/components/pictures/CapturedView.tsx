import {
  createContext,
  use,
  useEffect,
  useImperativeHandle,
  useRef,
  useState,
  type ReactNode,
  type Ref,
} from 'react';
import { Image, View, type ImageProps, type StyleProp, type ViewStyle } from 'react-native';
import { within } from '@/core/within';
import { pictureFiles } from '@/platform/pictureFiles';
import { usePictureLoad } from './Image';

export interface CapturedViewHandle {
  /** A PNG file of so many pixels, drawn once all pictures have loaded or failed. */
  capture(width: number, height: number): Promise<string>;
}

/** A picture that has not come by then is left out. */
const WAIT_MS = 10000;

/** The pictures of one view that are still on their way. */
function createLoads() {
  const running = new Set<Promise<void>>();
  return {
    begin() {
      let end = () => {};
      const load = new Promise<void>((resolve) => (end = resolve));
      running.add(load);
      void load.then(() => running.delete(load));
      return end;
    },
    ended: () => within(WAIT_MS, Promise.all(running)),
  };
}

const Loads = createContext<ReturnType<typeof createLoads> | undefined>(undefined);

interface CapturedViewProps {
  ref?: Ref<CapturedViewHandle>;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A part of a screen that can be saved or shared as a picture. Its own pictures are `CapturedPicture`s. */
export function CapturedView({ ref, style, children }: CapturedViewProps) {
  const view = useRef<View>(null);
  const [loads] = useState(createLoads);
  useImperativeHandle(ref, () => ({
    async capture(width, height) {
      await loads.ended();
      // What has just loaded is drawn with the next frame.
      await new Promise(requestAnimationFrame);
      await new Promise(requestAnimationFrame);
      if (!view.current) throw new Error('视图未准备就绪，无法截图');
      return pictureFiles.capture(view.current, { width, height });
    },
  }));
  return (
    <Loads value={loads}>
      {/* Android would otherwise leave out a view that only holds others. */}
      <View ref={view} collapsable={false} style={style}>
        {children}
      </View>
    </Loads>
  );
}

/** A picture that the view around it waits for. */
export function CapturedPicture({ onLoadEnd, ...props }: ImageProps) {
  const loads = use(Loads);
  const end = useRef<() => void>(undefined);
  const address = JSON.stringify(props.source);
  const { key, fail } = usePictureLoad(props.source);
  useEffect(() => {
    // Without an address nothing will ever load or fail.
    if (address && address !== '{}') end.current = loads?.begin();
    return () => end.current?.();
  }, [loads, address, key]);
  return (
    <Image
      key={`${key} ${address}`}
      {...props}
      onError={fail}
      // A picture that fades in would be caught half-way.
      fadeDuration={0}
      onLoadEnd={() => {
        end.current?.();
        onLoadEnd?.();
      }}
    />
  );
}
