import type { ImageStyle } from 'expo-image';
import type { StyleProp } from 'react-native';
import { Image } from '@/components/pictures/Image';
import { useModel } from '@/store/createModel';
import { resourceModel } from '@/store/models/resourceModel';

interface VehiclePictureProps {
  /** The vehicle's own picture; one without it gets the standard truck. */
  img?: string;
  style: StyleProp<ImageStyle>;
}

export function VehiclePicture({ img, style }: VehiclePictureProps) {
  const standard = useModel(resourceModel, (state) => state.R_Car_Unknown_Mini);
  const uri = img || standard;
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
