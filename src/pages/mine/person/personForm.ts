import type { UserInfo, UserUpdate } from '@/api/user';
import type { CitySelection } from '@/components/pickers/cities';

/** A province and its city. */
interface City {
  label: string[];
  value: (number | string)[];
}

/** What the user may change of himself. */
export interface PersonForm {
  /** The picture's address; empty for the app's own picture. */
  headImage: string;
  username: string;
  sex?: number;
  description?: string;
  city?: City;
}

/** "province,city#their ids" as the picker has it; nothing where no city is named. */
function cityOf(settingsArea = ''): City | undefined {
  const [names, ids] = settingsArea.split('#');
  return ids === undefined ? undefined : { label: names.split(','), value: ids.split(',') };
}

export const formOf = ({
  headImage,
  username,
  sex,
  description,
  settingsArea,
}: Partial<UserInfo>): PersonForm => ({
  headImage: headImage ?? '',
  username: username ?? '',
  sex,
  description,
  city: cityOf(settingsArea),
});

export const isWholeCity = (city?: Pick<CitySelection, 'label' | 'value'>): city is City =>
  [city?.label, city?.value].every((pair) => pair?.length === 2 && pair.every((part) => part || part === 0));

/** What is still missing, in the words for the user. */
export function missingIn({ username, city }: PersonForm) {
  if (!username.trim()) return '请输入昵称';
  return isWholeCity(city) ? undefined : '请选择所在城市';
}

/** The form as the cloud takes it. Without an address of its own the cloud keeps the picture that it has. */
export const updateOf = ({ headImage, username, sex, description, city }: PersonForm): UserUpdate => ({
  username,
  sex,
  description,
  ...(headImage && { headImages: headImage }),
  settingsArea: `${city?.label.join()}#${city?.value.join()}`,
});
