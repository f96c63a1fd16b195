export const appRegistration = { name: 'ZorvanCarApp', displayName: '栎澄汽车' };
