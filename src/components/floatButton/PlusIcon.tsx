import Svg, { Path } from 'react-native-svg';

export function PlusIcon() {
  return (
    <Svg width={42} height={42} viewBox="0 0 24 24">
      <Path d="M11 5h2v6h6v2h-6v6h-2v-6H5v-2h6z" fill="#FFF" />
    </Svg>
  );
}
