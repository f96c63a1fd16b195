import { StyleSheet } from 'react-native';

const styles = StyleSheet.create({ hidden: { display: 'none' } });

/** A hidden part of a page takes no room but stays as it is. */
export const sectionStyle = (visible: boolean) => !visible && styles.hidden;
