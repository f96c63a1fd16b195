import type { Camera, FromPage, LayerName, Layers, Margins, Move, ToPage } from './page/messages';

type Heard<Kind extends FromPage['kind']> = Extract<FromPage, { kind: Kind }>;
export type Press = Heard<'press'> | Heard<'pressGroup'>;

export interface MapListeners {
  /** The camera begins to move, and whether the user moves it. */
  onMove?(byUser: boolean): void;
  /** It rests; also once after opening. */
  onIdle?(camera: Camera): void;
  /** A finger or the mouse is on the map, or the wheel turns. */
  onTouch?(isDown: boolean): void;
  onFail?(reason: string): void;
}

/**
 * The app's side of a map. The page comes late and may begin anew at any time, so what each layer shows and where the
 * camera belongs is kept here and sent again whenever a page reports that it is ready.
 */
export function createMapShell(start: Camera) {
  const layers = new Map<LayerName, ToPage>();
  const pressed = new Map<LayerName, (press: Press) => void>();
  let listeners: MapListeners = {};
  let sendToPage = (_message: ToPage) => {};
  let camera = start;
  let margins: Margins = {};
  /** The newest move that the app asked for, until the user takes the camera. */
  let asked: Move | undefined;
  let isReady = false;
  let isFollowing = false;
  /** Layers that have changed while nobody could see the map. */
  let missed: Set<LayerName> | undefined;
  /** So has the place where the camera belongs. */
  let hasMoved = false;

  const send = (message: ToPage) => {
    if (isReady) sendToPage(message);
  };
  const move = (next: Move) => {
    // A move that keeps the zoom keeps the one that a move still under way is bringing.
    const zoom = asked && 'zoom' in asked ? asked.zoom : undefined;
    asked = 'box' in next ? next : { ...next, zoom: next.zoom ?? zoom };
    if (missed) hasMoved = true;
    else send({ kind: 'move', move: asked });
  };
  /** A new page stands where it opens: at the start. */
  const resume = (): Move => {
    if (!asked) return { ...camera, ms: 0 };
    const ms = isReady ? 0 : asked.ms;
    return 'box' in asked ? { ...asked, ms } : { ...asked, zoom: asked.zoom ?? camera.zoom, ms };
  };

  const hear: { [Kind in FromPage['kind']]: (message: Heard<Kind>) => void } = {
    ready() {
      const move = resume();
      isReady = true;
      send({ kind: 'margins', margins });
      send({ kind: 'move', move });
      layers.forEach(send);
    },
    failed({ reason }) {
      isReady = false;
      listeners.onFail?.(reason);
    },
    moving({ byUser }) {
      if (byUser) {
        asked = undefined;
        isFollowing = false;
      }
      listeners.onMove?.(byUser);
    },
    idle(message) {
      camera = message.camera;
      listeners.onIdle?.(camera);
    },
    touch: ({ isDown }) => listeners.onTouch?.(isDown),
    press: (press) => pressed.get(press.layer)?.(press),
    pressGroup: (press) => pressed.get('vehicles')?.(press),
  };

  return {
    listen: (next: MapListeners) => void (listeners = next),
    /** A page that answers from now on; nothing is sent before it is ready. */
    attach(take: (message: ToPage) => void) {
      isReady = false;
      sendToPage = take;
    },
    hear: (message: FromPage) => (hear[message.kind] as (message: FromPage) => void)(message),

    /** Shows a layer's newest data; nothing takes the layer away. */
    show<Name extends LayerName>(name: Name, data: Layers[Name] | null) {
      const message = { kind: 'layer', name, data } as ToPage;
      if (data) layers.set(name, message);
      else layers.delete(name);
      if (missed) missed.add(name);
      else send(message);
      if (name === 'phone' && data && isFollowing) {
        const [longitude, latitude] = data as Layers['phone'];
        move({ longitude, latitude, ms: 300 });
      }
    },
    /** A map that is covered neither draws nor moves; seen again, it is up to date at once. */
    setCovered(isCovered: boolean) {
      const names = missed;
      missed = isCovered ? (names ?? new Set()) : undefined;
      if (isCovered) return;
      if (hasMoved && asked) send({ kind: 'move', move: { ...asked, ms: 0 } });
      hasMoved = false;
      names?.forEach((name) => send(layers.get(name) ?? ({ kind: 'layer', name, data: null } as ToPage)));
    },
    onPress(name: LayerName, listener: (press: Press) => void) {
      pressed.set(name, listener);
      return () => void pressed.delete(name);
    },
    setMargins(next: Margins) {
      margins = next;
      send({ kind: 'margins', margins });
    },
    move(next: Move) {
      isFollowing = false;
      move(next);
    },
    followPhone: (on: boolean) => void (isFollowing = on),
  };
}

export type MapShell = ReturnType<typeof createMapShell>;
