import { reqCityTree } from '@/api/region';
import { accepted } from '@/core/reply';
import { useAnswer } from '@/core/useAnswer';
import { cityOptions } from './cities';

/** The provinces with their cities, for a `CityModal`. */
export const useCities = () =>
  useAnswer(async () => cityOptions(accepted(await reqCityTree(), '城市加载失败')), '');
