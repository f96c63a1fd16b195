import { StyleSheet } from 'react-native';

const styles = StyleSheet.create({ hidden: { display: 'none' }, former: { opacity: 0.4 } });

/** A hidden part of a page takes no room but stays as it is. */
export const sectionStyle = (visible: boolean) => !visible && styles.hidden;

/** Figures of the former choice stay until the new ones come, but pale. */
export const formerStyle = (isFormer: boolean) => isFormer && styles.former;
