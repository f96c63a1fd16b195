/**
 * What the app and the map's page tell each other. On phones they are two programs, so it is plain data, and short:
 * thousands of vehicles pass every two seconds.
 */

/** As the map rests: the middle of the view. Zoom counts tiles of 256 pixels. */
export interface Camera {
  longitude: number;
  latitude: number;
  zoom: number;
}

export type Move =
  /** Without a zoom the present one stays. A steady move neither gathers speed nor brakes. */
  | { longitude: number; latitude: number; zoom?: number; steady?: boolean; ms: number }
  /** Brings the whole box into view. */
  | { box: [west: number, south: number, east: number, north: number]; ms: number };

/** What bars and panels cover of the map, in layout points. */
export interface Margins {
  top?: number;
  bottom?: number;
  right?: number;
}

/** Pictures that the page has for vehicles. */
export type VehicleIcon = 'truck' | 'online' | 'parking' | 'offline' | 'current';
export type PinKind = 'start' | 'end' | 'parking' | 'charging';

/** `label` is the card above the vehicle: speed, number and state. */
export type VehicleRow = [
  vin: string,
  longitude: number,
  latitude: number,
  heading: number,
  icon: VehicleIcon,
  label?: [speed: string, number: string, status: number],
];

export interface Layers {
  phone: [longitude: number, latitude: number];
  vehicles: {
    rows: VehicleRow[];
    selected?: string;
    grouped: boolean;
    pressable: boolean;
    /** So long a vehicle takes to its new place. */
    glideMs: number;
  };
  /** Each piece with its points one after the other: longitude, latitude, longitude, … */
  track: [band: number, points: number[]][];
  pins: [id: string, kind: PinKind, longitude: number, latitude: number, highlighted: 0 | 1][];
}
export type LayerName = keyof Layers;

export type ToPage =
  | { kind: 'move'; move: Move }
  | { kind: 'margins'; margins: Margins }
  | { [Name in LayerName]: { kind: 'layer'; name: Name; data: Layers[Name] | null } }[LayerName];

export type FromPage =
  /** It begins anew: nothing is drawn yet. */
  | { kind: 'ready' }
  | { kind: 'failed'; reason: string }
  | { kind: 'moving'; byUser: boolean }
  | { kind: 'idle'; camera: Camera }
  | { kind: 'touch'; isDown: boolean }
  | { kind: 'press'; layer: LayerName; id: string }
  | { kind: 'pressGroup'; longitude: number; latitude: number; count: number };
