import { useRef, useState } from 'react';
import { reqCityTree } from '@/api/region';
import { cityOptions, type CityOption } from '@/components/pickers/cities';

/** The regions that stations and dealers are looked up by: asked for until the cloud has given them. */
export function useCities() {
  const [cities, setCities] = useState<CityOption[]>([]);
  const loaded = useRef<CityOption[]>(undefined);

  /** Rejects without an answer; after a refusal there are none yet. */
  const loadCities = async () => {
    if (loaded.current) return loaded.current;
    const { code, data } = await reqCityTree();
    if (code !== 200) return [];
    loaded.current = cityOptions(data);
    setCities(loaded.current);
    return loaded.current;
  };
  return { cities, loadCities };
}
