import type { ImageStyle } from 'expo-image';
import type { StyleProp } from 'react-native';
import { Image } from '@/components/pictures/Image';
import { useModel } from '@/store/createModel';
import { resourceModel } from '@/store/models/resourceModel';

interface VehiclePictureProps {
  /** The vehicle's own picture. */
  img?: string;
  /** The truck that stands for one without: in lists a small one. */
  standard?: 'R_Car_Mine' | 'R_Car_Unknown_Mini';
  style: StyleProp<ImageStyle>;
}

export function VehiclePicture({ img, standard = 'R_Car_Unknown_Mini', style }: VehiclePictureProps) {
  const common = useModel(resourceModel, (state) => state[standard]);
  const uri = img || common;
  // A list reuses its rows: the last truck's picture must not stand beside the next one's number.
  return (
    <Image
      source={{ uri }}
      placeholder={require('@/assets/images/vehicles/placeholder.png')}
      placeholderContentFit="contain"
      recyclingKey={uri}
      style={style}
      contentFit="contain"
    />
  );
}
