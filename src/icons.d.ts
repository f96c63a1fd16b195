// The icon package describes only its main entry, which holds all its icons; the app imports them one by one.
declare module '@tabler/icons-react-native/*' {
  import type { IconProps } from '@tabler/icons-react-native';
  import type { ComponentType } from 'react';

  const Icon: ComponentType<IconProps>;
  export default Icon;
}
