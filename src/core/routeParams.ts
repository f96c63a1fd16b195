/** A web page in the app, under the title `desc`. Shared is `detail`, else `url`, under the title `name`. */
export interface FireInfoParams {
  url: string;
  data?: { name?: string; detail?: string; desc?: string };
}

/** A driving guide: shared is `detail`, else `url`, under the title `name`. */
export interface GuideParams {
  url: string;
  data?: { name?: string; detail?: string };
}

/** What the start advertisement shows: a running activity with the start picture laid over its `recommend`. */
export interface AdsPageData {
  recommend: {
    name?: string;
    desc?: string;
    image?: string;
    /** Button type 2: the screens to open; any other: one address. */
    routes?: string | string[];
    time?: number;
    buttonType?: number;
  };
  [field: string]: unknown;
}

/** The number that a code was sent to, and what the right code leads to. */
export interface CodeInputParams {
  phone: string;
  type: 'login' | 'forgetPassword' | 'ModifyPassword' | 'Security';
}

/** The code that the cloud has accepted for the number; it is sent again with the new password. */
export interface NewPasswordParams {
  phone: string;
  code: string;
}

/** The vehicle that a screen is about. */
export interface VehicleParams {
  vin: string;
  plateNumber?: string;
  customNumbering?: string;
}

export interface VehicleInfoParams extends VehicleParams {
  /** 1: the current vehicle, 2: one chosen in a list. */
  type: 1 | 2;
  deptId?: number | string;
}

export interface DepartmentChoice {
  id: number | string;
  label: string;
}

/** For whom a department is chosen, and who gets the choice. */
export interface OrgSelectParams {
  type?: 'vehicle' | 'driver';
  /** The VIN, or the member's user id. */
  id?: number | string;
  /** The department chosen so far. */
  deptId?: number | string;
  onRefresh?: (choice: DepartmentChoice) => void;
}

/** Who is given vehicles, which he has, and who gets the choice. */
export interface VehicleSelectParams {
  type?: 'driver';
  id?: number | string;
  deptId?: number | string;
  selectedVins?: string[];
  onRefresh?: (vins: string[]) => void;
}

/** A point on the map, each of its coordinates an empty text where it is unknown. */
export interface PlaceParams {
  latitude: number | '';
  longitude: number | '';
  address: string;
  onMapAddress: (chosen: { latitude: number; longitude: number; address: string[] }) => void;
}
